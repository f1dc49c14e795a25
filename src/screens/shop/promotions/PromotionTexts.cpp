#include "screens/shop/promotions/PromotionTexts.h"

#include "core/util/NumberText.h"
#include "metagame/caches/CacheCollection.h"
#include "model/text/MetagameUtil.h"

namespace Marrowvale {

using Metagame::PromotionPackType;

namespace {

// Returns a fraction as a percentage, such as "50" for 0.5. Rounds to two decimal places, because floats are inexact.
std::string Percent(float share) { return Utils::FormatNumber(share * 100.0f, {0, 2, true}); }

std::string NamesOf(const std::vector<Metagame::ItemType>& types, const Localization& texts) {
    std::string names;
    for (const Metagame::ItemType type : types) {
        names += (names.empty() ? "" : ", ") + texts.GetLocalizedString(Metagame::ItemTypeExtension::GetString(type));
    }
    return names;
}

}  // namespace

bool IsRunning(const ScreenServices& services, PromotionActivity activity) {
    const auto& promotions = services.caches.PromotionsCache;
    switch (activity) {
        case PromotionActivity::CurrencyPromotion: return promotions.IsCurrencyPromotionAvailable();
        case PromotionActivity::ShopDiscount: return promotions.IsShopDiscountPromotionActive();
        case PromotionActivity::UpgradePromotion: return promotions.IsLineupDiscountPromotionActive();
        case PromotionActivity::ShopGetMorePromotion: return promotions.IsShopGetMorePromotionActive();
        case PromotionActivity::CumulativeRecharge: break;  // this promotion has its own popup
    }
    return false;
}

PromotionTexts DescribePromotion(const ScreenServices& services, PromotionActivity activity) {
    if (!IsRunning(services, activity)) return {};
    const auto& promotions = services.caches.PromotionsCache;
    const auto say = [&](const std::string& key, const std::vector<std::string>& arguments) {
        return services.texts.GetLocalizedString(key, arguments);
    };
    const auto dates = [&](const Metagame::PromotionPeriod& period) {
        return Metagame::MetagameUtil::DaysFormat(period.StartDate, period.EndDate, services.texts);
    };
    switch (activity) {
        case PromotionActivity::CurrencyPromotion: {
            const auto& promotion = *promotions.CurrencyPromotionData();
            const std::string percent = Percent(promotion.RewardMultiplier) + "%";
            return {say("currency_promotion_tips", {percent}), dates(promotion), "+" + percent};
        }
        case PromotionActivity::ShopDiscount: {
            const auto& promotion = *promotions.ShopDiscountPromotionData();
            const std::string percent = Percent(1.0f - promotion.Discount) + "%";
            return {say(promotion.DescriptionKey, {percent}), dates(promotion), "-" + percent};
        }
        case PromotionActivity::UpgradePromotion: {
            const auto& promotion = *promotions.LineupDiscountPromotionData();
            const std::string percent = Percent(1.0f - promotion.Discount) + "%";
            return {say("upgrade_promotion_detail", {NamesOf(promotion.ItemTypes, services.texts), percent}),
                    dates(promotion), "-" + percent};
        }
        case PromotionActivity::ShopGetMorePromotion: {
            const auto& promotion = *promotions.ShopGetMorePromotionData();
            const bool isForStrings = promotion.Covers(PromotionPackType::Consumables);
            return {say("grip_pack_100_offers_tips", {isForStrings ? say("card_string", {}) : ""}), dates(promotion),
                    "+" + Percent(promotion.Multiple - 1.0f) + "%"};
        }
        case PromotionActivity::CumulativeRecharge: break;
    }
    return {};
}

}  // namespace Marrowvale

/*
 * Turns a promotion's data into the three texts of its page. DescribePromotion() first asks
 * IsRunning(), then reads the data that belongs to the activity and formats the description, the
 * period and the signed percentage.
 */
#include "screens/shop/promotions/PromotionTexts.h"

#include "metagame/caches/CacheCollection.h"
#include "model/text/MetagameUtil.h"
#include "screens/shop/ShopTexts.h"

namespace Marrowvale {

using Metagame::PromotionPackType;

namespace {

std::string NamesOf(const std::vector<Metagame::ItemType>& types, const Localization& texts) {
    std::string names;
    for (const Metagame::ItemType type : types) {
        // The separator is added before every name but the first, so two types give "A, B" and an
        // empty list gives an empty text.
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
    // Has to come first, because the cases below dereference the promotion's data without checking
    // it.
    if (!IsRunning(services, activity)) return {};
    const auto& promotions = services.caches.PromotionsCache;
    const auto say = [&](const std::string& key, const std::vector<std::string>& arguments) {
        return services.texts.GetLocalizedString(key, arguments);
    };
    const auto percent = [&](const char* sign, float share) { return PercentText(services.texts, sign, share); };
    const auto dates = [&](const Metagame::PromotionPeriod& period) {
        return Metagame::MetagameUtil::DaysFormat(period.StartDate, period.EndDate, services.texts);
    };
    switch (activity) {
        case PromotionActivity::CurrencyPromotion: {
            const auto& promotion = *promotions.CurrencyPromotionData();
            // This multiplier is already the extra share, so 0.5 is passed on as it is. `Multiple`
            // in the get-more promotion includes the normal amount.
            const float more = promotion.RewardMultiplier;
            return {say("currency_promotion_tips", {percent("", more)}), dates(promotion), percent("+", more)};
        }
        case PromotionActivity::ShopDiscount: {
            const auto& promotion = *promotions.ShopDiscountPromotionData();
            // `Discount` is the share still to pay: 0.75 becomes a reduction of 0.25.
            const float less = 1.0f - promotion.Discount;
            return {say(promotion.DescriptionKey, {percent("", less)}), dates(promotion), percent("-", less)};
        }
        case PromotionActivity::UpgradePromotion: {
            const auto& promotion = *promotions.LineupDiscountPromotionData();
            const float less = 1.0f - promotion.Discount;
            const std::string names = NamesOf(promotion.ItemTypes, services.texts);
            return {say("upgrade_promotion_detail", {names, percent("", less)}), dates(promotion), percent("-", less)};
        }
        case PromotionActivity::ShopGetMorePromotion: {
            const auto& promotion = *promotions.ShopGetMorePromotionData();
            // If the promotion doesn't cover consumables, the description gets an empty argument
            // instead of the name.
            const bool isForStrings = promotion.Covers(PromotionPackType::Consumables);
            // A multiple of 1.5 leaves 0.5 as the extra share after subtracting the normal amount.
            return {say("grip_pack_100_offers_tips", {isForStrings ? say("card_string", {}) : ""}), dates(promotion),
                    percent("+", promotion.Multiple - 1.0f)};
        }
        // Not reached, since IsRunning() returns false for this activity.
        case PromotionActivity::CumulativeRecharge: break;
    }
    return {};
}

}  // namespace Marrowvale

/*
 * Loads the promotions from a back-end response and works out what they mean for packs and prices.
 * Every non-null response replaces the whole set, so a promotion that is absent from it ends here.
 * The pack queries also check the clock, while the price calculations only need a loaded discount.
 */
#include "metagame/caches/shop/PromotionsCache.h"

#include <algorithm>

#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::object;

void PromotionsCache::UpdateCache(const boost::json::value& data) {
    if (data.is_null()) return;
    const object& json = Utils::Convert<object>(data);
    currencyPromotion.reset();
    if (const object* promotion = Utils::FindObject(json, "currencyPromotion")) {
        currencyPromotion = CurrencyPromotionInfo::FromJson(*promotion);
    }
    shopDiscount.reset();
    shopGetMore.reset();
    // Both kinds of shop promotion arrive in one array, told apart by eventType. Other types are
    // skipped, and the last entry of a kind wins.
    for (const auto& element : Utils::GetWithDefault(json, "shopDiscountPromotions", boost::json::array())) {
        const object& promotion = Utils::Convert<object>(element);
        const auto type = Utils::Get<ShopPromotionType>(promotion, "eventType");
        if (type == ShopPromotionType::Discount) shopDiscount = ShopDiscountPromotionInfo::FromJson(promotion);
        if (type == ShopPromotionType::GetMore) shopGetMore = ShopGetMorePromotionInfo::FromJson(promotion);
    }
    lineupDiscount.reset();
    if (const object* promotion = Utils::FindObject(json, "upgradePromotion")) {
        lineupDiscount = LineupDiscountPromotionInfo::FromJson(*promotion);
    }
}

// The availability check must come first, because it guards the access to the optional.
bool PromotionsCache::IsCurrencyPromotionAvailableByPackId(const std::string& packId) const {
    return IsCurrencyPromotionAvailable() &&
           std::ranges::find(currencyPromotion->Packs, packId) != currencyPromotion->Packs.end();
}

bool PromotionsCache::IsCurrencyPromotionAvailableByIds(const IPlayerShopCacheReadonly::Packs& packs) const {
    return IsCurrencyPromotionAvailable() &&
           std::ranges::any_of(currencyPromotion->Packs,
                               [&](const std::string& packId) { return packs.contains(packId); });
}

UIShopCurrencyPromotionInfo PromotionsCache::CreateShopCurrencyPromotionInfo(const std::string& packId,
                                                                             bool isHardCurrency) const {
    // The first gem purchase takes precedence over a running currency promotion, and its
    // multiplier of 1 leaves amounts unchanged.
    if (isHardCurrency && !player.HasFirstPurchaseGem()) return {UIShopCurrencyPromotionState::First_Purchaase, 1.0f};
    if (!IsCurrencyPromotionAvailableByPackId(packId)) return {};
    return {UIShopCurrencyPromotionState::Currency_Promotion, currencyPromotion->RewardMultiplier};
}

// Tests only whether a discount is loaded, not whether it is running;
// IsShopDiscountPromotionActive tells that.
int32_t PromotionsCache::CalcCostByShopDiscount(int32_t price) const {
    return shopDiscount ? DiscountedPrice(shopDiscount->Discount, price) : 0;
}

int32_t PromotionsCache::CalcCostByLineupDiscount(int32_t price) const {
    return lineupDiscount ? DiscountedPrice(lineupDiscount->Discount, price) : 0;
}

}  // namespace Metagame

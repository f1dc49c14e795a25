/*
 * Writes the badge texts for the discount and the extra-quantity promotions on consumables. Each
 * text doubles as a flag: an empty one hides its badge. Availability is checked before the
 * promotion's data is dereferenced.
 */
#include "screens/shop/strings/StringBadges.h"

#include "core/util/NumberText.h"
#include "metagame/caches/shop/PromotionsCache.h"
#include "screens/shop/ShopTexts.h"

namespace Marrowvale {

using Metagame::PromotionPackType;

std::string DescribeDiscount(const Metagame::IPromotionsCacheReadonly& promotions, const Localization& texts) {
    if (!promotions.IsShopDiscountPromotionAvailable(PromotionPackType::Consumables)) return {};
    // `Discount` is the fraction of the price that remains, so 0.7 gives a badge for 30% off.
    return PercentText(texts, "-", 1.0f - promotions.ShopDiscountPromotionData()->Discount);
}

std::string DescribeGetMore(const Metagame::IPromotionsCacheReadonly& promotions) {
    if (!promotions.IsShopGetMorePromotionAvailable(PromotionPackType::Consumables)) return {};
    return "X" + Utils::FormatNumber(promotions.ShopGetMorePromotionData()->Multiple, {0, 2, true});
}

void StringBadges::Show(const Metagame::IPromotionsCacheReadonly& promotions, const Localization& texts) const {
    const std::string discount = DescribeDiscount(promotions, texts), more = DescribeGetMore(promotions);
    halfPriceText->SetText(discount);
    halfPriceImage->SetActive(!discount.empty());
    getMorePromotionText->SetText(more);
    getMorePromotionImage->SetActive(!more.empty());
}

}  // namespace Marrowvale

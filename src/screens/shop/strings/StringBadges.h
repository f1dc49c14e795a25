#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/text/Text.h"

namespace Metagame {
class IPromotionsCacheReadonly;
}

namespace Marrowvale {

class Localization;

// Badges on strings. They show that a promotion makes strings cheaper, or adds more of them to each pack.
struct StringBadges {
    Platform::Ref<Platform::SceneObject> halfPriceImage, getMorePromotionImage;
    Platform::Ref<Platform::Text> halfPriceText, getMorePromotionText;

    void Show(const Metagame::IPromotionsCacheReadonly& promotions, const Localization& texts) const;

    FIELDS(halfPriceImage, getMorePromotionImage, halfPriceText, getMorePromotionText)
};

// Return a text for a badge, such as "-50%" or "X1.5", or an empty text if there is no such promotion.
std::string DescribeDiscount(const Metagame::IPromotionsCacheReadonly& promotions, const Localization& texts);
std::string DescribeGetMore(const Metagame::IPromotionsCacheReadonly& promotions);

}  // namespace Marrowvale

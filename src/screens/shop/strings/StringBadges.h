#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/text/Text.h"

namespace Metagame {
class IPromotionsCacheReadonly;
}

namespace Marrowvale {

class Localization;

// The badges on packs of racket strings. They show that a promotion makes the packs cheaper, or adds more strings to
// each pack.
struct StringBadges {
    Platform::Ref<Platform::SceneObject> halfPriceImage, getMorePromotionImage;
    Platform::Ref<Platform::Text> halfPriceText, getMorePromotionText;

    void Show(const Metagame::IPromotionsCacheReadonly& promotions, const Localization& texts) const;

    FIELDS(halfPriceImage, getMorePromotionImage, halfPriceText, getMorePromotionText)
};

// The next two functions return the text of a badge, such as "-50%" or "X1.5". They return an empty string if there is
// no such promotion.
std::string DescribeDiscount(const Metagame::IPromotionsCacheReadonly& promotions, const Localization& texts);
std::string DescribeGetMore(const Metagame::IPromotionsCacheReadonly& promotions);

}  // namespace Marrowvale

#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/text/Text.h"

namespace Metagame {
class IPromotionsCacheReadonly;
}

namespace Marrowvale {

class Localization;

// The marks on strings that are cheaper, or more, at the moment.
struct StringBadges {
    Platform::Ref<Platform::SceneObject> halfPriceImage, getMorePromotionImage;
    Platform::Ref<Platform::Text> halfPriceText, getMorePromotionText;

    void Show(const Metagame::IPromotionsCacheReadonly& promotions, const Localization& texts) const;

    FIELDS(halfPriceImage, getMorePromotionImage, halfPriceText, getMorePromotionText)
};

// "-50%" or "X1.5"; empty while strings cost what they always do.
std::string DescribeDiscount(const Metagame::IPromotionsCacheReadonly& promotions, const Localization& texts);
std::string DescribeGetMore(const Metagame::IPromotionsCacheReadonly& promotions);

}  // namespace Marrowvale

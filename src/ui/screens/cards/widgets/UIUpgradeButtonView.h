#pragma once

#include "platform/data/Fields.h"
#include "platform/stage/ui/text/Text.h"

namespace Marrowvale {

// The price of a card's next level, on the button that pays it. A promotion shows the old one, too.
class UIUpgradeButtonView final : public Platform::UiBehaviour {
public:
    // The price is what is to be paid, and the discount the share that the promotion leaves.
    void SetupPrice(int32_t price, float discount);

    FIELDS(priceLabel, oldPriceLabel, promotionTip, promotionLabel)

private:
    Platform::Ref<Platform::Text> priceLabel, oldPriceLabel, promotionLabel;
    Platform::Ref<Platform::SceneObject> promotionTip;
};

}  // namespace Marrowvale

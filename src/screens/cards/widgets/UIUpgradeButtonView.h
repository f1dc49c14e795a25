#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

struct UpgradeOffer;

// The price of a card's next level, on the button that pays it. A promotion shows the old one, too.
class UIUpgradeButtonView final : public Platform::UiBehaviour {
public:
    // What the player lacks is seen: a price beyond his coins is red, and copies that are missing come before the
    // price.
    void Setup(const UpgradeOffer& offer);

    FIELDS(price, copies, priceLabel, oldPriceLabel, copiesLabel, promotionTip, promotionLabel, enoughColor,
           missingColor)

private:
    Platform::Ref<Platform::Text> priceLabel, oldPriceLabel, copiesLabel, promotionLabel;
    Platform::Ref<Platform::SceneObject> price, copies, promotionTip;
    Platform::Color enoughColor, missingColor;
    bool isGrey = false;
};

}  // namespace Marrowvale

#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

struct UpgradeOffer;

// Shows the price of a card's next level on the upgrade button. During a promotion, also shows the old price.
class UIUpgradeButtonView final : public Platform::UiBehaviour {
public:
    // Shows the price in red if the player lacks coins. If copies of the card are missing, shows their number instead.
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

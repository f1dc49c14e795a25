#include "screens/cards/widgets/UIUpgradeButtonView.h"

#include <cmath>

#include "core/util/NumberText.h"
#include "screens/cards/widgets/CardTexts.h"
#include "screens/cards/widgets/UpgradeOffer.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

void UIUpgradeButtonView::Setup(const UpgradeOffer& offer) {
    const auto write = [](double number) { return Utils::FormatNumber(number, {.isGrouped = true}); };
    const bool hasCopies = offer.copiesMissing == 0;
    if (std::exchange(isGrey, !hasCopies) == hasCopies)
        UI::Framework::Of(GetEngine()).Views().Repaint(Object(), hasCopies ? "Button" : "Button.grey");
    price->SetActive(hasCopies);
    copies->SetActive(!hasCopies);
    copiesLabel->SetText(SayOnCard(GetEngine(), "upgrade_copies_to_go", {std::to_string(offer.copiesMissing)}));

    const bool isReduced = offer.discount > 0.0f && offer.discount < 1.0f;
    priceLabel->SetText(write(offer.price));
    priceLabel->SetColor(offer.hasCoins ? enoughColor : missingColor);
    oldPriceLabel->Object().SetActive(isReduced);
    promotionTip->SetActive(isReduced);
    if (!isReduced) return;
    oldPriceLabel->SetText(write(std::nearbyint(static_cast<float>(offer.price) / offer.discount)));
    const std::string percent = write(std::nearbyint((1.0f - offer.discount) * 100.0f));
    promotionLabel->SetText(SayOnCard(GetEngine(), "arena_pack_value_number", {"-" + percent}));
}

}  // namespace Marrowvale

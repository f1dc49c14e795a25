/*
 * Writes the price to pay and, under a promotion, the old price and the percentage saved.
 */
#include "ui/screens/cards/widgets/UIUpgradeButtonView.h"

#include <cmath>

#include "core/util/NumberText.h"

namespace Marrowvale {

void UIUpgradeButtonView::SetupPrice(int32_t price, float discount) {
    const auto write = [](double number) { return Utils::FormatNumber(number, {.isGrouped = true}); };
    // Excluding 0 also keeps the division below defined; 1 means full price.
    const bool isReduced = discount > 0.0f && discount < 1.0f;
    priceLabel->SetText(write(price));
    oldPriceLabel->Object().SetActive(isReduced);
    promotionTip->SetActive(isReduced);
    if (!isReduced) return;
    // Works back from the reduced price: 80 at a discount of 0.8 gives an old price of 100 and
    // "-20%".
    oldPriceLabel->SetText(write(std::nearbyint(static_cast<float>(price) / discount)));
    promotionLabel->SetText("-" + write(std::nearbyint((1.0f - discount) * 100.0f)) + "%");
}

}  // namespace Marrowvale

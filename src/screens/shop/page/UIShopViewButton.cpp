#include "screens/shop/page/UIShopViewButton.h"

#include "ui/views/Framework.h"

namespace Marrowvale {

void UIShopViewButton::SetMarks(bool newHasGift, const std::string& discount) {
    hasGift = newHasGift;
    discountText->SetText(discount);
    ShowMarks();
}

void UIShopViewButton::SetSelected(bool selected) {
    isSelected = selected;
    // Hide the discount and gift labels while repainting, because Repaint() changes the colours of all visible texts in
    // the button.
    discountLabel->SetActive(false);
    giftBadge->SetActive(false);
    UI::Framework::Of(GetEngine()).Views().Repaint(Object(), selected ? "Page.open" : "Page");
    ShowMarks();
}

void UIShopViewButton::ShowMarks() {
    const bool hasDiscount = !discountText->GetText().empty();
    discountLabel->SetActive(!isSelected && hasDiscount);
    giftBadge->SetActive(!isSelected && !hasDiscount && hasGift);
}

}  // namespace Marrowvale

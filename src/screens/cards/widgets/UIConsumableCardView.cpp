#include "screens/cards/widgets/UIConsumableCardView.h"

#include "core/util/NumberText.h"

namespace Marrowvale {

void UIConsumableCardView::Show(const ConsumableCardData& card) {
    UICardFace& face = Face();
    face.SetRarity(Metagame::ItemRarity::Rare);
    face.SetPicture(card.Image);
    face.SetName(card.Name);
    face.SetNumber("");
    for (LazyCardPart* mark : {&selection, &newTag, &equippedTag, &equippedWithZeroTag, &recommendedTag, &badge})
        mark->Show(Object(), false);
    clicks = {};
    Object().Get<Platform::Button>()->SetEnabled(false);
}

void UIConsumableCardView::SetupDeckHomeCard(const ConsumableCardData& card) {
    Show(card);
    card.IsConsumable ? SetQuantity(card.Quantity) : SetInfinity();
}

void UIConsumableCardView::SetupDeckInternalCard(const ConsumableCardData& card, bool isEquipped) {
    Show(card);
    UpdateState(isEquipped, card.IsConsumable, card.Quantity);
}

void UIConsumableCardView::SetupShopCard(const ConsumableCardData& card) {
    Show(card);
    SetQuantity(card.Quantity);
}

void UIConsumableCardView::UpdateState(bool isEquipped, bool isConsumable, int32_t quantity, bool isRecommended) {
    const bool hasRunOut = isConsumable && quantity < 1;
    equippedTag.Show(Object(), isEquipped && !hasRunOut);
    selection.Show(Object(), isEquipped && !hasRunOut);
    if (selection.Made()) selection.Made()->SetSiblingIndex(0);  // draw the selection behind the card
    equippedWithZeroTag.Show(Object(), isEquipped && hasRunOut);
    recommendedTag.Show(Object(), !isEquipped && isRecommended);
    quantity < 1 || isConsumable ? SetQuantity(quantity) : SetInfinity();
}

void UIConsumableCardView::SetQuantity(int32_t quantity) {
    Face().SetNumber("x" + Utils::FormatNumber(static_cast<float>(quantity), {.isGrouped = true}));
}

void UIConsumableCardView::SetupClickCallback(std::function<void()> callback) {
    auto& button = *Object().Get<Platform::Button>();
    button.SetEnabled(true);
    clicks = button.onClick.Add(std::move(callback));
}

void UIConsumableCardView::CardActivateBadge(const std::string& text, UILineupViewCardBadge::BadgeType type) {
    badge.Show(Object(), true);
    badge.Made()->Get<UILineupViewCardBadge>()->ActivateBadge(text, type);
}

}  // namespace Marrowvale

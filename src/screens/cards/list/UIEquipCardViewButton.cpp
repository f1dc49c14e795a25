/*
 * Sets up a tab for one type of card, repaints it when it is selected or deselected, and shows a
 * badge on it when there is something to point out.
 */
#include "screens/cards/list/UIEquipCardViewButton.h"

#include "stage/ui/Ui.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

using Metagame::ItemType;

void UIEquipCardViewButton::SetUp(Metagame::ItemType newType, std::function<void(Metagame::ItemType)> onClick) {
    type = newType;
    clicks = Object().Get<Platform::Button>()->onClick.Add([this, onClick = std::move(onClick)] { onClick(type); });
    icon->SetSprite(Platform::Ui::Of(GetEngine()).sprites.Load(Metagame::TraitsOf(type).icon));
    // The tab for workouts is the one that gets no separating line.
    line->SetActive(type != ItemType::Workout);
    Object().SetActive(true);
    SetSelect(type == ItemType::Racket);
}

void UIEquipCardViewButton::SetSelect(bool selected) {
    UI::Framework::Of(GetEngine()).Views().Repaint(Object(), selected ? "Button.white" : "Button.dark");
    number->SetColor(selected ? Platform::Color::Black : Platform::Color::White);
}

void UIEquipCardViewButton::ActivateBadge(const std::string& text, UILineupViewCardBadge::BadgeType kind) {
    // Show has to come first, because it creates the badge that Made returns on the next line.
    badge.Show(Object(), true);
    badge.Made()->Get<UILineupViewCardBadge>()->ActivateBadge(text, kind);
}

}  // namespace Marrowvale

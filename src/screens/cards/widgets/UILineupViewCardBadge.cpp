#include "screens/cards/widgets/UILineupViewCardBadge.h"

#include "ui/views/Framework.h"

namespace Marrowvale {

void UILineupViewCardBadge::ActivateBadge(const std::string& shown, BadgeType type) {
    Object().SetActive(true);
    text->SetText(shown);
    // Set the colour again, because a button that contains the badge changes the colour of all its texts.
    text->SetColor(Platform::Color::White);
    UI::Framework::Of(GetEngine())
        .Views()
        .Repaint(ground->Object(), type == BadgeType::NewCard ? "Box.red" : "Box.green");
}

}  // namespace Marrowvale

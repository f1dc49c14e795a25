#include "screens/cards/widgets/UILineupViewCardBadge.h"

#include "ui/views/Framework.h"

namespace Marrowvale {

void UILineupViewCardBadge::ActivateBadge(const std::string& shown, BadgeType type) {
    Object().SetActive(true);
    text->SetText(shown);
    // Restore the text's colour, because a button around the badge recolours all texts inside the button.
    text->SetColor(Platform::Color::White);
    UI::Framework::Of(GetEngine())
        .Views()
        .Repaint(ground->Object(), type == BadgeType::NewCard ? "Box.red" : "Box.green");
}

}  // namespace Marrowvale

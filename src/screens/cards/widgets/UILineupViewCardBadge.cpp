#include "screens/cards/widgets/UILineupViewCardBadge.h"

#include "ui/views/Framework.h"

namespace Marrowvale {

void UILineupViewCardBadge::ActivateBadge(const std::string& shown, BadgeType type) {
    Object().SetActive(true);
    text->SetText(shown);
    text->SetColor(Platform::Color::White);  // also on a button that has changed the colour of its texts
    UI::Framework::Of(GetEngine())
        .Views()
        .Repaint(ground->Object(), type == BadgeType::NewCard ? "Box.red" : "Box.green");
}

}  // namespace Marrowvale

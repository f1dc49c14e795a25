#include "screens/events/tournaments/UITournamentGroundView.h"

#include <algorithm>
#include <iterator>

#include "stage/ui/Ui.h"

namespace Marrowvale {

void UITournamentGroundView::Show(const std::string& name) {
    struct Place {
        const char* name;
        Platform::Color32 color;
    };
    static constexpr Place Places[] = {{"garden", {0x12, 0x4A, 0x38}},   {"seaside", {0x18, 0x3F, 0xB0}},
                                       {"old-town", {0x5A, 0x1E, 0x46}}, {"canyon", {0x5A, 0x1E, 0x26}},
                                       {"blossom", {0x49, 0x32, 0x6F}},  {"night", {0x16, 0x1D, 0x33}}};
    const auto* known = std::ranges::find(Places, name, &Place::name);
    if (known == std::end(Places)) known = Places;
    place->SetSprite(Platform::Ui::Of(GetEngine()).sprites.Load(std::string("players/place-") + known->name));
    for (const auto& one : shade) one->tint = known->color;
}

}  // namespace Marrowvale

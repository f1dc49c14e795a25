#include "ui/screens/matchmaking/UIPanelCompareStatsView.h"

#include "scene/art/ItemArt.h"

namespace Marrowvale {

void UIPanelCompareStatsView::SetupAttributes(const Metagame::AttributeList& player, const Metagame::AttributeList& opponent) {
    constexpr float Weaker = 0.5f;
    for (size_t i = 0; i < names.size(); ++i) {
        const bool isKnown = i < player.size() && i < opponent.size();
        names[i]->Object().Parent()->SetActive(isKnown);
        if (!isKnown) continue;
        names[i]->SetText(player[i].Name);
        images[i]->SetSprite(PictureOfAttribute(GetEngine(), player[i].AttributeIconName()));
        mine[i]->SetText(player[i].GetDisplayValue());
        theirs[i]->SetText(opponent[i].GetDisplayValue());
        const float lead = player[i].StartValue() - opponent[i].StartValue();
        mine[i]->SetAlpha(lead < 0.0f ? Weaker : 1.0f);
        theirs[i]->SetAlpha(lead > 0.0f ? Weaker : 1.0f);
    }
}

}  // namespace Marrowvale

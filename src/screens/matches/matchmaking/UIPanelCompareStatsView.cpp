#include "screens/matches/matchmaking/UIPanelCompareStatsView.h"

#include <cmath>

#include "scene/art/ItemAssetsManager.h"
#include "screens/cards/AttributeTooltip.h"

namespace Marrowvale {

void UIPanelCompareStatsView::OnCreated() {
    RegularView::OnCreated();
    for (size_t i = 0; i < buttons.size(); ++i)
        clicks.push_back(buttons[i]->onClick.Add([this, i] { ShowTooltip(i); }));
}

void UIPanelCompareStatsView::SetupAttributes(const Metagame::AttributeList& player,
                                              const Metagame::AttributeList& opponent) {
    constexpr float Weaker = 0.5f;
    shown = player;
    float inAll = 0.0f, theirsInAll = 0.0f;
    for (size_t i = 0; i < names.size(); ++i) {
        const bool isKnown = i < player.size() && i < opponent.size();
        buttons[i]->Object().SetActive(isKnown);
        if (!isKnown) continue;
        names[i]->SetText(player[i].Name);
        images[i]->SetSprite(
            Metagame::ItemAssetsManager::Of(GetEngine()).GetAbilitySprite(player[i].AttributeIconName()));
        mine[i]->SetText(player[i].GetDisplayValue());
        theirs[i]->SetText(opponent[i].GetDisplayValue());
        inAll += player[i].StartValue();
        theirsInAll += opponent[i].StartValue();
        const float lead = player[i].StartValue() - opponent[i].StartValue();
        mine[i]->SetAlpha(lead < 0.0f ? Weaker : 1.0f);
        theirs[i]->SetAlpha(lead > 0.0f ? Weaker : 1.0f);
    }
    myTotal->SetText(std::to_string(std::lround(inAll)));
    theirTotal->SetText(std::to_string(std::lround(theirsInAll)));
}

void UIPanelCompareStatsView::ShowTooltip(size_t index) {
    ShowAttributeTooltip(
        shown[index], buttons[index]->Object(), *Object().Parent(),
        index < buttons.size() / 2 ? &UITooltipAttributeView::SetupLeft : &UITooltipAttributeView::SetupRightSecond);
}

}  // namespace Marrowvale

#include "ui/screens/matches/matchmaking/UIPanelCompareStatsView.h"

#include "scene/art/ItemAssetsManager.h"
#include "ui/framework/views/Framework.h"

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
    for (size_t i = 0; i < names.size(); ++i) {
        const bool isKnown = i < player.size() && i < opponent.size();
        buttons[i]->Object().SetActive(isKnown);
        if (!isKnown) continue;
        names[i]->SetText(player[i].Name);
        images[i]->SetSprite(
            Metagame::ItemAssetsManager::Of(GetEngine()).GetAbilitySprite(player[i].AttributeIconName()));
        mine[i]->SetText(player[i].GetDisplayValue());
        theirs[i]->SetText(opponent[i].GetDisplayValue());
        const float lead = player[i].StartValue() - opponent[i].StartValue();
        mine[i]->SetAlpha(lead < 0.0f ? Weaker : 1.0f);
        theirs[i]->SetAlpha(lead > 0.0f ? Weaker : 1.0f);
    }
}

void UIPanelCompareStatsView::ShowTooltip(size_t index) {
    if (tooltip) tooltip->Destroy();  // which this touch has sent away, and which is still going
    tooltip = &UI::Framework::Of(GetEngine()).CreateView<UITooltipAttributeView>("AttributeTooltip");
    tooltip->Object().SetParent(buttons[index]->Object());
    tooltip->Object().SetParent(*Object().Parent(), true);  // over all that lies beside this panel
    const auto& strength = shown[index];
    const auto icon = Metagame::ItemAssetsManager::Of(GetEngine()).GetAbilitySprite(strength.AttributeIconName());
    if (index < buttons.size() / 2) {
        tooltip->SetupLeft(icon, strength.Name, strength.Description);
    } else {
        tooltip->SetupRightSecond(icon, strength.Name, strength.Description);
    }
    tooltip->Show();
}

}  // namespace Marrowvale

#include "ui/screens/matchmaking/UIPanelCompareStatsView.h"

#include <algorithm>

#include "platform/stage/ui/Ui.h"

namespace Marrowvale {

namespace {

// The pictures of strengths, by the names of their icons.
std::string PictureOf(const std::string& icon) {
    constexpr std::pair<std::string_view, const char*> Known[] = {
        {"icon_serve", "serve"},         {"icon_volley", "volley"},  {"icon_backhand", "backhand"},
        {"icon_forehand", "forehand"},   {"icon_reaction", "speed"}, {"icon_energy", "stamina"},
    };
    const auto found = std::ranges::find(Known, icon, &std::pair<std::string_view, const char*>::first);
    return found == std::end(Known) ? "star" : found->second;
}

}  // namespace

void UIPanelCompareStatsView::SetupAttributes(const Metagame::AttributeList& player, const Metagame::AttributeList& opponent) {
    constexpr float Weaker = 0.5f;
    auto& sprites = Platform::Ui::Of(GetEngine()).sprites;
    for (size_t i = 0; i < names.size(); ++i) {
        const bool isKnown = i < player.size() && i < opponent.size();
        names[i]->Object().Parent()->SetActive(isKnown);
        if (!isKnown) continue;
        names[i]->SetText(player[i].Name);
        images[i]->SetSprite(sprites.Load(PictureOf(player[i].AttributeIconName())));
        mine[i]->SetText(player[i].GetDisplayValue());
        theirs[i]->SetText(opponent[i].GetDisplayValue());
        const float lead = player[i].StartValue() - opponent[i].StartValue();
        mine[i]->SetAlpha(lead < 0.0f ? Weaker : 1.0f);
        theirs[i]->SetAlpha(lead > 0.0f ? Weaker : 1.0f);
    }
}

}  // namespace Marrowvale

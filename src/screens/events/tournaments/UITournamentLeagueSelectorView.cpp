#include "screens/events/tournaments/UITournamentLeagueSelectorView.h"

#include "platform/loop/Engine.h"
#include "screens/leagues/UILeagueRankingPopupView.h"

namespace Marrowvale {

using Platform::Color;

void UITournamentLeagueViewCell::Setup(const Metagame::TournamentLeagueInfo& league, const std::string& name,
                                       bool isOpen) {
    ShowCrest(*shield, league.Type);
    lock->SetActive(!isOpen);
    leagueName->SetText(name);
}

void UITournamentLeagueViewCell::SetSelected(bool selected, bool animated) {
    constexpr float Chosen = 1.32f, Other = 1.0f, Seconds = 0.2f;
    constexpr Platform::Color32 BallLight(0xF6, 0xFF, 0x9E);
    leagueName->SetColor(selected ? Color(BallLight) : Color::White);
    auto& transform = shield->Object().transform;
    const auto grow = [&transform](float size) { transform.localScale = {size, size, 1.0f}; };
    GetEngine().tweens.Kill(*this);
    const float size = selected ? Chosen : Other;
    if (!animated) return grow(size);
    GetEngine()
        .tweens.FromTo(transform.localScale.x, size, Seconds, grow)
        .SetEase(Platform::Ease::OutBack)
        .SetObject(*this);
}

void UITournamentLeagueSelectorView::SetLeagues(const std::vector<League>& newLeagues, const Localization& texts,
                                                const std::function<bool(const League&)>& isOpen) {
    leagues = newLeagues;
    clicks.clear();
    for (const auto& old : std::exchange(cells, {})) old->Object().Destroy();
    for (const League& league : leagues) {
        auto& made = cell->Create<UITournamentLeagueViewCell>(Object());
        made.Setup(league, league.Name(texts), !league.EntryBlocked && isOpen(league));
        made.SetSelected(false, false);
        cells.push_back(&made);
        clicks.push_back(made.Object().Get<Platform::Button>()->onClick.Add([this, league] {
            if (league.EntryBlocked) return;
            Select(league.Type);
            Selected(league);
        }));
    }
}

void UITournamentLeagueSelectorView::Select(const std::string& leagueType) {
    const bool isFirst = selected.empty();
    selected = leagueType;
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->SetSelected(leagues[i].Type == leagueType, !isFirst);
}

std::optional<float> UITournamentLeagueSelectorView::SelectedOffset() const {
    const auto found = std::ranges::find(leagues, selected, &League::Type);
    if (found == leagues.end()) return std::nullopt;
    const float width = Object().Get<Platform::RectTransform>()->Size().x / static_cast<float>(leagues.size());
    return width * (static_cast<float>(found - leagues.begin()) + 0.5f - static_cast<float>(leagues.size()) * 0.5f);
}

}  // namespace Marrowvale

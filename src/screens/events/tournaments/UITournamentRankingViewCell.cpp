#include "screens/events/tournaments/UITournamentRankingViewCell.h"

#include "core/tasks/Singleton.h"
#include "scene/art/PeopleArt.h"
#include "stage/ui/Ui.h"

namespace Marrowvale {

void UITournamentRankingViewCell::Setup(const Metagame::TournamentPlayerEntry& entry, Look look,
                                        const std::string& matchesText) {
    constexpr const char* Styles[] = {"Standing", "Standing.out", "Standing.own"};
    constexpr const char* Medals[] = {"first", "second", "third"};
    const PeopleArt& art = ServiceOf<PeopleArt>(GetEngine());
    const bool hasMedal = entry.Rank >= 1 && entry.Rank <= 3;
    auto& ui = Platform::Ui::Of(GetEngine());
    ui.views.Repaint(visual->Object(), Styles[static_cast<int>(look)]);
    medal->Object().SetActive(hasMedal);
    place->Object().SetActive(!hasMedal);
    if (hasMedal) medal->SetSprite(ui.sprites.Load(Medals[entry.Rank - 1]));
    place->SetText(std::to_string(entry.Rank));
    art.ShowFace(*picture, entry.PictureUrl);
    regionFlag->SetSprite(art.Flag(entry.RegionFlag));
    playerName->SetText(Platform::RichText::Escape(entry.Name));
    matches->SetText(matchesText);
    score->SetText(std::to_string(entry.Score));
    climbed->SetActive(false);
    GetEngine().tweens.Kill(*this);
    StandAt(0.0f);
}

void UITournamentRankingViewCell::OnClicked(std::function<void()> callback) {
    clicks = visual->Object().Get<Platform::Button>()->onClick.Add(std::move(callback));
}

void UITournamentRankingViewCell::SlideFrom(float distance, float delay, float seconds) {
    StandAt(distance);
    GetEngine()
        .tweens.FromTo(distance, 0.0f, seconds, [this](float now) { StandAt(now); })
        .SetEase(Platform::Ease::InOutCubic)
        .SetDelay(delay)
        .SetObject(*this);
}

void UITournamentRankingViewCell::ShowClimb(int32_t places, float delay) {
    climbedPlaces->SetText(std::to_string(places));
    climbed->SetActive(true);
    auto& sign = climbed->transform;
    const auto grow = [&sign](float size) { sign.localScale = {size, size, 1.0f}; };
    grow(0.0f);
    GetEngine()
        .tweens.FromTo(0.0f, 1.0f, 0.25f, grow)
        .SetEase(Platform::Ease::OutBack)
        .SetDelay(delay)
        .SetObject(*this);
}

}  // namespace Marrowvale

#include "screens/events/tournaments/UITournamentTimelineView.h"

#include "model/text/MetagameUtil.h"
#include "modules/languages/LocalizationManager.h"

namespace Marrowvale {

using Metagame::TournamentRoundType;
using Platform::Color32;

namespace {

void ShowStep(Platform::Picture& ring, Platform::Picture& disc, Platform::Text& period, bool isOn) {
    constexpr Color32 Ball(0xE8, 0xFA, 0x3C), BallLight(0xF6, 0xFF, 0x9E), Green(0x1E, 0x6B, 0x4A);
    constexpr Color32 Ring(0x43, 0x53, 0x8C), Soft(0xC5, 0xD6, 0xFF), Navy(0x12, 0x23, 0x5F);
    ring.SetColor(isOn ? Ball : Ring);
    disc.SetColor(isOn ? Green : Navy);
    period.SetColor(isOn ? BallLight : Soft);
}

}  // namespace

std::string UITournamentTimelineView::PeriodOf(const std::vector<Metagame::TournamentRoundInfo>& rounds) const {
    const auto* texts = LocalizationManager::Instance(GetEngine());
    if (rounds.empty() || !texts) return "-";
    return Metagame::MetagameUtil::DaysFormat(rounds.front().StartDate(), rounds.back().EndDate(), *texts);
}

void UITournamentTimelineView::Show(const Metagame::TournamentInfo& tournament) {
    const auto* final = tournament.FinalRound();
    const auto* shown = tournament.DisplayRound();
    const auto isOn = [&](TournamentRoundType type) { return shown && shown->RoundType() == type; };
    qualificationPeriod->SetText(PeriodOf(tournament.QualificationRounds()));
    finalPeriod->SetText(final ? PeriodOf({*final}) : "-");
    ShowStep(*qualificationRing, *qualificationDisc, *qualificationPeriod, isOn(TournamentRoundType::Qualification));
    ShowStep(*finalRing, *finalDisc, *finalPeriod, isOn(TournamentRoundType::Final));
    const auto* first = tournament.FirstRound();
    if (!first || !final) return;
    const auto way = static_cast<float>(std::max<int64_t>(final->StartTime - first->StartTime, 1));
    const float share = Platform::Mathf::Clamp01(static_cast<float>(first->Now() - first->StartTime) / way);
    passed->SetAnchors({0.0f, 0.0f}, {share, 1.0f});
    passed->SetOffsets({}, {});
    ball->SetAnchors({share, 0.5f});
    ball->SetAnchoredPosition({});
}

}  // namespace Marrowvale

#include "screens/events/tournaments/UITournamentScorecardView.h"

#include "model/text/MetagameUtil.h"
#include "modules/languages/LocalizationManager.h"

namespace Marrowvale {

void UIScorecardCellView::Setup(const std::string& title, const std::string& own, const std::string& other) {
    number->SetText(title);
    points->SetText(own);
    opponentPoints->SetText(other);
}

void UITournamentScorecardView::ShowState(const Metagame::TournamentRoundInfo& round,
                                          const Metagame::TournamentBracketInfo* bracket, const std::string& playerId,
                                          bool active) {
    isActive = active;
    const bool isDecided =
        bracket && bracket->Promoted && round.RoundType() == Metagame::TournamentRoundType::Qualification;
    const bool isQualified = isDecided && bracket->IsQualified(bracket->GetPlayer(playerId).Rank);
    qualifiedTag->SetActive(isQualified);
    disqualifiedTag->SetActive(isDecided && !isQualified);
    soonTag->SetActive(!isDecided && !round.Started());
    fade->SetActive(!active);
    if (const auto* texts = LocalizationManager::Instance(GetEngine())) {
        cardTitle->SetText(Metagame::TournamentRoundExtensionUtil::GetRoundName(round.RoundType(), *texts));
        dates->SetText(Metagame::MetagameUtil::DaysFormat(round.StartDate(), round.EndDate(), *texts, true));
    }
}

// Fills two rows with the matches. The second row ends with the total.
void UITournamentScorecardView::ShowMatches(const Metagame::TournamentRoundScoreCardInfo& card,
                                            const Metagame::TournamentRoundInfo& round, int32_t replaced) {
    const int32_t played = std::min(round.MaxMatches, static_cast<int32_t>(card.Scores.size()));
    const int32_t inFirst = (round.MaxMatches + 2) / 2;
    for (const auto& one : line) {
        for (const auto& old : one->Children()) old->Destroy();
    }
    for (int32_t i = 0; i < round.MaxMatches; ++i) {
        const auto* kind = match;
        if (isActive && i == played) kind = nextMatch;
        if (isActive && i == replaced && i < played) kind = replacedMatch;
        auto& cell = kind->Create<UIScorecardCellView>(*line.at(i < inFirst ? 0 : 1));
        const std::string number = std::to_string(i + 1);
        if (i >= played) {
            cell.Setup(number, "-", "");
            continue;
        }
        const auto& score = card.Scores[static_cast<size_t>(i)];
        cell.Setup(number, std::to_string(score.PlayerScore), std::to_string(score.OpponentScore));
    }
    total->Create<UIScorecardCellView>(*line.at(1))
        .Setup(std::to_string(played) + "/" + std::to_string(round.MaxMatches), std::to_string(card.TotalScore),
               std::to_string(card.OpponentTotalScore));
}

}  // namespace Marrowvale

#include "screens/events/tournaments/UITournamentRulesViewController.h"

#include "metagame/caches/CacheCollection.h"
#include "screens/UIViewControllerFactory.h"

namespace Marrowvale {

UITournamentRulesViewController::UITournamentRulesViewController(UITournamentRulesView& view,
                                                                 UIViewControllerFactory& screens,
                                                                 const TournamentRulesRequest& request)
    : PopupViewController(view) {
    const auto about =
        request.tournament ? request.tournament : screens.services.caches.TournamentCache.NextTournament();
    if (!about) throw Platform::DataError("There is no tournament to show the rules of");
    const Metagame::TournamentInfo& tournament = *about;
    view.roundDescription->SetText(screens.Say("tournaments_rules_round", {std::to_string(tournament.Rounds.size())}));
    for (const Metagame::TournamentRoundInfo& round : tournament.Rounds) {
        auto& row = view.tableRow->Create<UITournamentTableCellView>(*view.table);
        row.roundName->SetText(
            Metagame::TournamentRoundExtensionUtil::GetRoundName(round.RoundType(), screens.services.texts));
        row.matches->SetText(std::to_string(round.MaxMatches));
    }
    const auto qualification = tournament.QualificationRounds();
    view.qualificationZone->Object().SetActive(!qualification.empty());
    if (!qualification.empty())
        view.qualificationZone->Setup(qualification.back().QualifiedPercentage, qualification.back().MinMatches);
    Subscribe(view.close->onClick, [this] { Leave(); });
}

}  // namespace Marrowvale

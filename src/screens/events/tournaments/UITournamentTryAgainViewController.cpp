#include "screens/events/tournaments/UITournamentTryAgainViewController.h"

#include "core/util/NumberText.h"
#include "metagame/caches/CacheCollection.h"
#include "screens/UIViewControllerFactory.h"

namespace Marrowvale {

UITournamentTryAgainViewController::UITournamentTryAgainViewController(UITournamentTryAgainView& view,
                                                                       UIViewControllerFactory& screens,
                                                                       const TournamentTryAgainRequest& request)
    : PopupViewController(view) {
    Subscribe(view.close->onClick, [this] { Leave(); });
    Subscribe(view.tryAgain->onClick, [this, pay = request.onTryAgain] { Leave(pay); });
    const auto tournament = screens.services.caches.TournamentCache.SignedTournament();
    const auto* bracket = tournament ? tournament->LastBracket() : nullptr;
    if (!bracket) return;
    view.cost->SetText(
        Utils::FormatNumber(static_cast<double>(tournament->CalculateNextMatchCost(*bracket)), {0, 0, true}));
    if (tournament->League) view.matchFee->SetText(std::to_string(tournament->League->MatchRegistrationFee));
    view.scorecard->ShowState(bracket->Round, bracket, bracket->PlayerEntry().Id, true);
    view.scorecard->ShowMatches(bracket->ScoreCard, bracket->Round, bracket->ScoreCard.LowestScore);
}

}  // namespace Marrowvale

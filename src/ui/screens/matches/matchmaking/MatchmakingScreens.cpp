#include "ui/screens/matches/matchmaking/MatchmakingScreens.h"

#include "metagame/caches/CacheCollection.h"
#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/matches/UIMatchResultView.h"
#include "ui/screens/matches/matchmaking/UIFriendMatchmakingHandler.h"
#include "ui/screens/matches/matchmaking/UIMatchmakingViewController.h"
#include "ui/screens/matches/matchmaking/UITourMatchmakingHandler.h"
#include "ui/screens/matches/matchmaking/UITournamentMatchmakingHandler.h"

namespace Marrowvale {

namespace {

std::unique_ptr<IUIMatchmakingHandler> CreateHandler(UIViewControllerFactory& screens,
                                                     const MatchmakingRequest& request) {
    switch (request.variant) {
        case MatchVariant::Tournament:
            return std::make_unique<UITournamentMatchmakingHandler>(
                screens, screens.services.caches.TournamentCache.SignedTournament(), request.burnWorstMatch);
        case MatchVariant::Friends: return std::make_unique<UIFriendMatchmakingHandler>(screens);
        case MatchVariant::Tour: break;
    }
    return std::make_unique<UITourMatchmakingHandler>(screens, request.tour);
}

}  // namespace

void AddMatchmakingScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<UIEndMatchSideView, UIPanelCompareStatsView>();
    screens.Add<MatchmakingRequest>([](auto& factory, const MatchmakingRequest& request) -> UI::ViewController& {
        return UI::Framework::Of(factory.services.engine)
            .template Create<UIMatchmakingViewController>("MatchmakingView", factory, CreateHandler(factory, request),
                                                          request);
    });
}

}  // namespace Marrowvale

#include "screens/matches/matchmaking/MatchmakingScreens.h"

#include "screens/UIViewControllerFactory.h"
#include "screens/matches/UIMatchResultView.h"
#include "screens/matches/UITourUnlockViewController.h"
#include "screens/matches/matchmaking/UIMatchmakingViewController.h"
#include "screens/matches/matchmaking/UIRematchViewController.h"

namespace Marrowvale {

void AddMatchmakingScreens(UIViewControllerFactory& screens) {
    screens.Add<TourUnlockRequest, UITourUnlockViewController>("TourUnlockView");
    screens.Add<RematchVersusRequest, UIRematchViewController>("MatchmakingView");
    screens.AddBehaviours<UIEndMatchSideView, UIPanelCompareStatsView>();
    screens.Add<MatchmakingRequest>([](auto& factory, const MatchmakingRequest& request) -> UI::ViewController& {
        return UI::Framework::Of(factory.services.engine)
            .template Create<UIMatchmakingViewController>("MatchmakingView", factory,
                                                          request.kind.search(factory, request), request);
    });
}

}  // namespace Marrowvale

#include "screens/leagues/LeagueScreens.h"

#include "metagame/caches/CacheCollection.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/hub/UIMainHubPresenter.h"
#include "screens/leagues/UILeagueDivisionsScrollView.h"
#include "screens/leagues/UILeagueHubViewController.h"
#include "screens/leagues/UILeagueRankingUpViewController.h"
#include "screens/leagues/UILeagueRankingViewController.h"
#include "screens/leagues/UILeagueTransitionViewController.h"
#include "screens/leagues/UIRankingSkipViewCell.h"
#include "screens/leagues/UIRankingViewController.h"

namespace Marrowvale {

namespace {

UILeagueHubViewController& CreateHub(UIViewControllerFactory& screens, const LeagueHubRequest& request) {
    auto& framework = UI::Framework::Of(screens.services.engine);
    auto& hub = framework.Create<UILeagueHubViewController>("LeagueHubView", request.initialTab);
    hub.AddTab(framework.Create<UILeagueRankingViewController>("LeagueRankingView", screens, request.hub, hub),
               screens.Say("league_tab_my_league"));
    hub.AddTab(framework.Create<UIRankingViewController>("RankingView", screens, request.hub, hub),
               screens.Say("league_tab_global"));
    return hub;
}

}  // namespace

void AddLeagueScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<UILeagueRankingViewCell, UILeagueRankingScrollView, UIRankingSkipViewCell,
                          UIProfileTooltipView, UILeagueDivisionCellView, UILeagueDivisionsScrollView>();
    screens.Add<LeagueHubRequest>(CreateHub);
    screens.Add<LeagueTransitionRequest, UILeagueTransitionViewController>("LeagueTransitionView");
    screens.Add<LeagueRankUpRequest, UILeagueRankingUpViewController>("LeagueRankingPopupView");
    auto& requests = screens.services.hubRequests;
    requests.AddStep(
        UIMainHubTrigger::LeagueChange,
        [&league = screens.services.caches.LeagueCache] { return league.LeagueExpired(); },
        &UIMainHubPresenter::PresentChangeLeague);
    requests.AddStep(
        UIMainHubTrigger::LeagueRankUp, [&requests] { return requests.RankUp().has_value(); },
        [&requests](const UIMainHubPresenter& hub) {
            const auto& change = *requests.RankUp();
            hub.PresentLeagueRankUp(change.Ranking, change.PreviousPosition, change.NextPosition);
        });
}

}  // namespace Marrowvale

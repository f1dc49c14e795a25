#include "ui/screens/league/UILeagueHubViewController.h"

#include "ui/screens/ScreenPackages.h"
#include "ui/screens/hub/UIMainHubPresentRequestPool.h"
#include "ui/screens/league/UILeagueDivisionsScrollView.h"
#include "ui/screens/league/UILeagueRankingUpViewController.h"
#include "ui/screens/league/UILeagueRankingViewController.h"
#include "ui/screens/league/UILeagueTransitionViewController.h"

namespace Marrowvale {

void UILeagueHubView::Paint(int index, const char* style) {
    UI::Framework::Of(GetEngine()).Views().Repaint(page.at(static_cast<size_t>(index))->Object(), style);
}

UILeagueHubViewController::UILeagueHubViewController(UILeagueHubView& view, int initialTab)
    : ViewControllerImplementation(view), initialTab(initialTab) {
    Subscribe(view.close->onClick, [this] { OnClose(); });
    for (const auto& button : view.page) button->Object().SetActive(false);
}

void UILeagueHubViewController::AddTab(UI::TabBarItemViewController& page, const std::string& name) {
    const size_t index = GetViewControllers().size();
    AddViewController(page);
    TView().pageLabel.at(index)->SetText(name);
    TView().page.at(index)->Object().SetActive(true);
    Subscribe(TView().page.at(index)->onClick, [this, index] { Show(static_cast<int>(index)); });
    TView().tabBar->SetActive(index > 0);  // one page alone needs no bar
}

void UILeagueHubViewController::Present() { ShowInitial(initialTab); }

void UILeagueHubViewController::OnClose() {
    if (const auto callback = std::exchange(closeCallback, nullptr)) callback();
}

void UILeagueHubViewController::Dismiss() {
    TabBarViewController::Dismiss();
    OnClose();
}

namespace {

UILeagueHubViewController& CreateHub(UIViewControllerFactory& screens, const LeagueHubRequest& request) {
    auto& framework = UI::Framework::Of(screens.services.engine);
    auto& hub = framework.Create<UILeagueHubViewController>("LeagueHubView", request.initialTab);
    hub.AddTab(framework.Create<UILeagueRankingViewController>("LeagueRankingView", screens, hub),
               screens.Say("league_tab_my_league"));
    const GlobalRankingRequest global{request.hub};
    if (screens.Has<GlobalRankingRequest>()) hub.AddTab(screens.Create(global), screens.Say("league_tab_global"));
    return hub;
}

// What comes up by itself: the end of a league, and a better place after a match.
void AddHubSteps(UIViewControllerFactory& screens) {
    auto& requests = screens.services.hubRequests;
    const auto& league = screens.services.caches.LeagueCache;
    requests.AddStep(UIMainHubTrigger::LeagueChange, {[&league] { return league.LeagueExpired(); },
                                                      [&screens](UIMainHubViewController& hub) {
                                                          hub.PresentViewController(screens.Create(LeagueTransitionRequest{hub}));
                                                      }});
    requests.AddStep(UIMainHubTrigger::LeagueRankUp,
                     {[&requests] { return requests.RankUp().has_value(); },
                      [&screens, &requests](UIMainHubViewController& hub) {
                          const auto& change = *requests.RankUp();
                          screens.services.analytics.RankingChangeAfterMatch(change.PreviousPosition, change.NextPosition);
                          hub.PresentViewController(screens.Create(
                              LeagueRankUpRequest{change.Ranking, change.PreviousPosition, change.NextPosition}));
                      }});
}

}  // namespace

void AddLeagueScreens(UIViewControllerFactory& screens) {
    auto& types = UI::Framework::Of(screens.services.engine).Views().types;
    types.Add<UILeagueRankingViewCell, UILeagueRankingScrollView, UILeagueDivisionCellView, UILeagueDivisionsScrollView>();
    screens.Add<LeagueHubRequest>([](auto& factory, const LeagueHubRequest& request) -> UILeagueHubViewController& {
        return CreateHub(factory, request);
    });
    screens.Add<LeagueTransitionRequest>([](auto& factory, const LeagueTransitionRequest& request) -> UI::ViewController& {
        return UI::Framework::Of(factory.services.engine)
            .template Create<UILeagueTransitionViewController>("LeagueTransitionView", factory, request.hub);
    });
    screens.Add<LeagueRankUpRequest>([](auto& factory, const LeagueRankUpRequest& request) -> UI::ViewController& {
        return UI::Framework::Of(factory.services.engine)
            .template Create<UILeagueRankingUpViewController>("LeagueRankingPopupView", factory, request);
    });
    AddHubSteps(screens);
}

}  // namespace Marrowvale

#include "ui/screens/leagues/UILeagueHubViewController.h"

#include "platform/scene/WhileAlive.h"
#include "ui/framework/views/Framework.h"
#include "ui/screens/ScreenPackages.h"
#include "ui/screens/leagues/UILeagueDivisionsScrollView.h"
#include "ui/screens/leagues/UILeagueRankingUpViewController.h"
#include "ui/screens/leagues/UILeagueRankingViewController.h"
#include "ui/screens/leagues/UILeagueTransitionViewController.h"
#include "ui/screens/leagues/UIRankingSkipViewCell.h"
#include "ui/screens/leagues/UIRankingViewController.h"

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

void UILeagueHubViewController::Present() {
    ShowInitial(initialTab);
    TView().transitionEnter->Play();
}

void UILeagueHubViewController::OnClose() {
    TView().transitionEnter->PlayReverse(0.0, Platform::WhileAlive(this, [this] { RunCloseCallback(); }));
}

void UILeagueHubViewController::RunCloseCallback() {
    if (const auto callback = std::exchange(closeCallback, nullptr)) callback();
}

void UILeagueHubViewController::Dismiss() {
    TabBarViewController::Dismiss();
    RunCloseCallback();
}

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
    auto& types = UI::Framework::Of(screens.services.engine).Views().types;
    types.Add<UILeagueRankingViewCell, UILeagueRankingScrollView, UIRankingSkipViewCell, UIProfileTooltipView,
              UILeagueDivisionCellView, UILeagueDivisionsScrollView>();
    screens.Add<LeagueHubRequest>([](auto& factory, const LeagueHubRequest& request) -> UILeagueHubViewController& {
        return CreateHub(factory, request);
    });
    screens.Add<LeagueTransitionRequest>(
        [](auto& factory, const LeagueTransitionRequest& request) -> UI::ViewController& {
            return UI::Framework::Of(factory.services.engine)
                .template Create<UILeagueTransitionViewController>("LeagueTransitionView", factory, request.hub);
        });
    screens.Add<LeagueRankUpRequest>([](auto& factory, const LeagueRankUpRequest& request) -> UI::ViewController& {
        return UI::Framework::Of(factory.services.engine)
            .template Create<UILeagueRankingUpViewController>("LeagueRankingPopupView", factory, request);
    });
}

}  // namespace Marrowvale

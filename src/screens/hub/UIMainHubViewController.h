#pragma once

#include <deque>

#include "metagame/clients/shop/ShopClient.h"
#include "net/metagame/HealthcheckClient.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/hub/HubAccountCheck.h"
#include "screens/hub/HubTabs.h"
#include "screens/hub/UIMainHubCamera.h"
#include "screens/hub/UIMainHubPresenter.h"
#include "screens/hub/UIMainHubView.h"
#include "screens/matches/ReplayPlayerUtil.h"
#include "screens/people/friends/NotificationBannerHandler.h"
#include "screens/shop/promotions/PriceList.h"
#include "screens/shop/wallet/UIWalletViewController.h"
#include "stage/ui/events/Gestures.h"

namespace Marrowvale {

// The main screen between matches. It has a page for each tab, the player's wallet above the pages, and the player's
// character on a court behind them. A new hub is created whenever the player returns to this screen, for example after
// a match. Screens that the hub's pages open are presented one at a time, and the others wait in a queue.
class UIMainHubViewController final : public UI::UITabBarViewController<UIMainHubView> {
public:
    UIMainHubViewController(UIMainHubView& view, UIViewControllerFactory& screens, HubTab firstTab);

    // Adds a tab. If the page is null, the tab is locked. `show` runs whenever the page is shown. Add the tabs from
    // left to right, because swipes turn the pages in the order in which they were added.
    using ShowTabAction = std::function<void(bool alreadyShowing, const std::string& source)>;
    void AddTab(HubTab tab, UI::TabBarItemViewController* page, const std::string& nameKey, ShowTabAction show);
    // Opens the page of this tab. Does nothing if the tab has no page.
    void GoTo(HubTab tab, const std::string& source = "Menu");
    // Opens the ranking of the player's league over the hub.
    void ShowRanking();
    // Shows the result of the player's previous league if they haven't seen it yet, and returns whether it was shown.
    // Until the player has seen that result, they can't join a new league or win anything in it.
    bool ShowLeagueEnd() const;

    IUIWalletViewController& Wallet() { return *wallet; }
    UIMainHubCamera& Camera() { return *camera; }
    const UIMainHubPresenter& Presenter() const { return presenter; }
    // The handler of the banners that announce other players' challenges. It shows no banners while an open screen
    // lists the challenges.
    NotificationBannerHandler& Banners() { return banners; }
    // Hides or shows the tab bar and the scene behind it. Hide them while another screen fills the display.
    void DisplayMainHub(bool visible);
    // Opens the best arena that the player has unlocked and can pay for. The arena is visible behind the hub's pages
    // and replaces an arena that was opened for a match.
    void OpenArena();
    bool IsDisplayed() const { return TView().mainTabBar->IsActive(); }
    void ResetSwipeRecognizer();

    void Present() override;
    void Dismiss() override;
    void Destroy() override;
    void OnApplicationFocus(bool focused) override;
    void OnApplicationPause(bool paused) override;
    void PresentViewController(UI::ViewController& controller) override;
    void DismissViewController(UI::ViewController& controller) override;
    // Returns whether a screen is open over the hub or over any of its pages.
    bool IsPresenting() const override;
    void Show(int index) override;

private:
    struct Page {
        HubTab tab;
        ShowTabAction show;
    };
    void ShowTab(int index, const std::string& source);
    // Shows the `ground`, which is the hub's background, behind all pages except Home. On Home, the player sees the
    // court and their character instead.
    void ShowGround();
    // Opens the list of friends with their challenges. Called when the player taps a banner.
    void ShowChallenges();
    void SetupWallet();
    void OnSwipe(const Platform::Gesture& gesture);
    void MonitorConnection();
    void CheckShopRefresh();
    void CheckPrices();
    void CloseOutdated();
    void PlayPendingReplay();
    void PresentNextWaiting();

    UIViewControllerFactory& screens;
    const HubTab firstTab;
    const UIMainHubPresenter presenter;
    HubAccountCheck accounts;
    NotificationBannerHandler banners;
    const std::unique_ptr<Metagame::ShopClient> shop;
    PriceList prices;
    Platform::Ref<UI::ViewController> outdated;  // a screen that still shows old prices
    const std::unique_ptr<Gameplay::HealthcheckClient> healthcheck;
    ReplayPlayerUtil replays;  // plays replays from links
    const Platform::Ref<UIMainHubCamera> camera;
    const Platform::Ref<UIWalletViewController> wallet;
    std::vector<Page> pages;
    std::deque<Platform::Ref<UI::ViewController>> enqueuedViewControllers;
    double nextShopRefresh = 0.0;
    Platform::SwipeGesture swipe;
    Platform::Subscription swipes, inventory, everyFrame, shopLoaded;
};

}  // namespace Marrowvale

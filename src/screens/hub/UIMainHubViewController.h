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

// Where the player is between matches: a page for each tab, what he owns above them, his character on a court behind.
// Built anew whenever he comes back. What any screen of the hub opens is presented by the hub: one at a time, the
// others wait in their order.
class UIMainHubViewController final : public UI::UITabBarViewController<UIMainHubView> {
public:
    UIMainHubViewController(UIMainHubView& view, UIViewControllerFactory& screens, HubTab firstTab);

    // The page, which may be none, and what its showing does besides. Tabs are added from left to right.
    using ShowTabAction = std::function<void(bool alreadyShowing, const std::string& source)>;
    void AddTab(HubTab tab, UI::TabBarItemViewController* page, const std::string& nameKey, ShowTabAction show);
    // Nothing for a tab without a page.
    void GoTo(HubTab tab, const std::string& source = "Menu");
    // His league, over the hub.
    void ShowRanking();
    // False when he knows how the last one has ended. Until then he is in no other, and wins nothing for it.
    bool ShowLeagueEnd() const;

    IUIWalletViewController& Wallet() { return *wallet; }
    UIMainHubCamera& Camera() { return *camera; }
    const UIMainHubPresenter& Presenter() const { return presenter; }
    // Of challenges, while no screen shows them.
    NotificationBannerHandler& Banners() { return banners; }
    // While another screen fills the picture, there is neither bar nor scene.
    void DisplayMainHub(bool visible);
    // Behind the pages, in place of whatever a way to a match has opened. The player's best tour that he can pay for
    // gives it.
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
    // Also what a page shows.
    bool IsPresenting() const override;
    void Show(int index) override;

private:
    struct Page {
        HubTab tab;
        ShowTabAction show;
    };
    void ShowTab(int index, const std::string& source);
    // Behind all pages but the first one, whose player stands on a court.
    void ShowGround();
    // A tap on a banner leads to them.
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
    Platform::Ref<UI::ViewController> outdated;  // tells prices of before
    const std::unique_ptr<Gameplay::HealthcheckClient> healthcheck;
    ReplayPlayerUtil replays;  // that links ask for
    const Platform::Ref<UIMainHubCamera> camera;
    const Platform::Ref<UIWalletViewController> wallet;
    std::vector<Page> pages;
    std::deque<Platform::Ref<UI::ViewController>> enqueuedViewControllers;
    double nextShopRefresh = 0.0;
    Platform::SwipeGesture swipe;
    Platform::Subscription swipes, inventory, everyFrame, shopLoaded;
};

}  // namespace Marrowvale

#include "screens/hub/UIMainHubViewController.h"

#include <algorithm>
#include <cmath>

#include "court/hud/connection/UIBadConnectionPopupView.h"
#include "court/presentation/arena/ScoreVisualController.h"
#include "court/presentation/surroundings/ShadedCourtLines.h"
#include "match/building/MatchServices.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "modules/mailbox/MailboxManager.h"
#include "net/client/ConnectionMonitor.h"
#include "platform/scene/WhileAlive.h"
#include "scene/arenas/ArenaScene.h"
#include "screens/account/AccountScreens.h"
#include "screens/download/UITourLoader.h"
#include "screens/hub/ISelling.h"
#include "screens/hub/IUninterrupted.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/leagues/LeagueScreens.h"
#include "screens/leagues/UILeagueHubViewController.h"
#include "screens/services/BadConnection.h"
#include "screens/services/MenuMusic.h"
#include "screens/services/TourArenas.h"
#include "screens/settings/SettingsScreens.h"
#include "screens/shop/wallet/WalletScreens.h"
#include "stage/Stage.h"
#include "stage/ui/widgets/ScrollArea.h"
#include "stage/ui/widgets/TextField.h"
#include "ui/tabs/ModalViewController.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::Gesture;
using Platform::GestureHost;

namespace {

// Other classes open the loading screen under these names before the hub exists. The hub closes the loading screen once
// its arena is visible.
constexpr const char* WaitingForHub[] = {"main_menu", "main_menu_or_rejoin_match"};

// Prepares an arena for the hub after a match: rotates it back to its original direction, restores the hub's lighting
// and clears the scoreboard. Also brightens the ground again if it was darkened for the review of a line call.
void ResetArenaVisuals(const Platform::Scene& arena) {
    Utils::FlipArena(arena, false);
    Utils::LightArena(arena, "hub");
    for (const auto& root : arena.Roots()) {
        if (auto* court = root->GetInChildren<Gameplay::ShadedCourtLines>()) court->SetGameplayVisual();
        auto* board = root->tag == "GameplayArena" ? Gameplay::ScoreboardOf(*root) : nullptr;
        if (!board) continue;
        board->ResetDisplays();
        board->ShowScoreObj();
    }
}

// Captures drags over the hub's pages, even where nothing scrolls. Otherwise, a swipe would also tap the button on
// which it began.
class SwipedPages final : public Platform::UiBehaviour, public Platform::IDragHandler {
public:
    bool OnBeginDrag(Platform::PointerEvent& event) override {
        constexpr float LongestRoll = 0.2f;  // how far the finger may move during a tap, in inches
        const float distance = LongestRoll * Platform::Stage::Of(GetEngine())->screen.Dpi();
        return Distance(event.position, event.pressPosition) >= distance;
    }
};

}  // namespace

UIMainHubViewController::UIMainHubViewController(UIMainHubView& view, UIViewControllerFactory& screens, HubTab firstTab)
    : ViewControllerImplementation(view),
      screens(screens),
      firstTab(firstTab),
      presenter(screens, *this),
      accounts(screens, *this),
      banners(screens, [this] { ShowChallenges(); }),
      shop(screens.services.clients.CreateMetagameShopClient()),
      prices(screens.services),
      healthcheck(screens.services.clients.GetMetagameHealthcheckClient()),
      replays(screens),
      camera(&UIMainHubCamera::Create(UI::Framework::Of(GetEngine()).RootScene())),
      wallet(&screens.Create(WalletRequest())),
      swipes(swipe.onChanged.Add([this](const Gesture& gesture) { OnSwipe(gesture); })) {
    screens.services.hubRequests.Setup(*this);
    view.tabs->Add<SwipedPages>();
    AttachViewController(*wallet);
    SetupWallet();
    MonitorConnection();
}

// Connects the wallet's buttons with the screens that they open. Each button first closes the screen that is open over
// the hub.
void UIMainHubViewController::SetupWallet() {
    const auto instead = [this](std::function<void()> open) -> std::function<void()> {
        return [this, open = std::move(open)] {
            if (auto* presented = PresentedViewController()) presented->Close();
            open();
        };
    };
    const auto shopAt = [this](void (IHubShopPage::*scroll)()) {
        return [this, scroll] {
            GoTo(HubTab::Shop, "Wallet");
            if (auto* page = FindViewController<IHubShopPage>()) (page->*scroll)();
        };
    };
    wallet->SetupCallbacks({.openProfile = instead([this] { presenter.ShowProfilePopup(0); }),
                            .openShopCoins = instead(shopAt(&IHubShopPage::ScrollToCoins)),
                            .openShopGems = instead(shopAt(&IHubShopPage::ScrollToGems)),
                            .openRanking = instead([this] { ShowRanking(); }),
                            .openOptions = instead([this] { presenter.ShowSettingPopUp(0); })});
}

void UIMainHubViewController::MonitorConnection() {
    const auto& remote = screens.services.match.configuration.RemoteConfiguration();
    if (!remote.EnableMetagameHealthcheck) return;
    TView().Object().Add<Gameplay::ConnectionMonitor>(
        *healthcheck, BadConnectionPopup(screens.services.wireframe.Window()),
        Gameplay::ConnectionMonitor::Settings{.periodSeconds = remote.MetagameHealthcheckPeriod,
                                              .toleranceSeconds = remote.MaxMetagameLagToleranceForWifiPopup,
                                              .connectionDroppedTriggerCount = remote.ConnectionDroppedTriggerCount});
}

// Requests new shop offers once the current ones have expired, for example when a new day starts. Waits a minute
// between requests, because a request might fail or return offers that have also expired.
void UIMainHubViewController::CheckShopRefresh() {
    constexpr double SecondsBetween = 60.0;
    const double now = GetEngine().time.unscaledTime;
    if (!screens.services.caches.PlayerShopCache.Expired() || now < nextShopRefresh) return;
    nextShopRefresh = now + SecondsBetween;
    shop->RefreshShop();
}

// Checks whether prices have changed, for example when a new day starts or after a reconnect. If an open screen still
// shows old prices, tells the player and remembers that screen so that CloseOutdated() closes it.
void UIMainHubViewController::CheckPrices() {
    if (!std::exchange(prices, PriceList(screens.services)).IsOutdated(prices)) return;
    for (outdated = PresentedViewController(); outdated; outdated = outdated->PresentedViewController()) {
        if (!dynamic_cast<const ISelling*>(outdated.Get())) continue;
        return screens.services.wireframe.ShowMessage(screens.Say("prices_changed"));
    }
}

// Closes the screen with old prices. Runs every frame, because a popup ignores Back() until its opening animation has
// ended.
void UIMainHubViewController::CloseOutdated() {
    if (!outdated) return;
    while (auto* above = outdated->PresentedViewController()) above->Close();
    outdated->Back();
}

// Plays a replay whose link the player opened during a match or the tutorial. Popups that are due wait until the replay
// is over.
void UIMainHubViewController::PlayPendingReplay() {
    const ScreenServices& services = screens.services;
    const bool isCovered = services.wireframe.CurrentViewController() != this || IsPresenting();
    auto& requests = *services.externalRequests.ReplayRequestHandler;
    if (!requests.HasPendingReplay() || isCovered || services.hubRequests.ArePopupsHeldBack()) return;
    requests.PlayPendingReplay([popupHold = services.hubRequests.HoldBackPopups()] {});
}

void UIMainHubViewController::AddTab(HubTab tab, UI::TabBarItemViewController* page, const std::string& nameKey,
                                     ShowTabAction show) {
    const auto item = static_cast<size_t>(tab);
    std::function<void()> click;
    if (page) {
        const int index = static_cast<int>(pages.size());
        click = [this, index] { Show(index); };
        TView().AddPage(item);
        AddViewController(*page);
        pages.push_back({tab, std::move(show)});
    }
    UIMainHubTabBarItemView& view = *TView().tab.at(item);
    view.Setup(screens.Say(nameKey), std::move(click));
    Subscribe(view.locked->onClick,
              [this] { screens.services.wireframe.ShowMessage(screens.Say("locked_shop_message")); });
}

void UIMainHubViewController::GoTo(HubTab tab, const std::string& source) {
    const auto page = std::ranges::find(pages, tab, &Page::tab);
    if (page != pages.end()) ShowTab(static_cast<int>(page - pages.begin()), source);
}

bool UIMainHubViewController::ShowLeagueEnd() const {
    constexpr UIMainHubTrigger Change[] = {UIMainHubTrigger::LeagueChange};
    return screens.services.hubRequests.PresentAny(Change);
}

// Opens the ranking of the player's league. If the player hasn't seen the result of their previous league yet, shows
// that result instead.
void UIMainHubViewController::ShowRanking() {
    if (ShowLeagueEnd()) return;
    screens.services.caches.LeagueCache.UpdatePreviousPosition();
    auto& ranking = screens.Create(LeagueHubRequest{*this});
    ranking.SetCloseCallback([&ranking] { ranking.Close(); });
    PresentViewController(ranking);
}

// Opens the list of friends. First closes the screen that the hub presents, because the list would otherwise have to
// wait until the player closes that screen.
void UIMainHubViewController::ShowChallenges() {
    if (IsUninterrupted(*this)) return;
    if (auto* presented = PresentedViewController()) presented->Close();
    GoTo(HubTab::Home);
    presenter.ShowFriends();
}

void UIMainHubViewController::Show(int index) { ShowTab(index, "Menu"); }

void UIMainHubViewController::ShowTab(int index, const std::string& source) {
    const ShowTabAction show = pages.at(static_cast<size_t>(index)).show;
    if (index == ShownIndex()) {
        show(true, source);
        UI::Framework::Of(GetEngine()).playButtonSound(Audio::ButtonAudioType::Default);
        return TabBarViewController::Show(index);
    }
    dynamic_cast<UI::TabBarItem&>(ShownViewController())
        .TransitionExit(Platform::WhileAlive(this, [this, index, show, source] {
            show(index == ShownIndex(), source);
            TabBarViewController::Show(index);
            ShowGround();
        }));
    ServiceOf<Audio::MetagamePlayer>(GetEngine()).PlayCameraTransition();
}

void UIMainHubViewController::ShowGround() {
    const bool isCovered = IsDisplayed() && pages.at(static_cast<size_t>(ShownIndex())).tab != HubTab::Home;
    TView().ground->SetActive(isCovered);
    camera->SetCovered(isCovered);
}

void UIMainHubViewController::OnSwipe(const Gesture& gesture) {
    if (IsPresenting() || gesture.GetState() != Gesture::State::Ended) return;
    const Platform::Vector2 way = gesture.Way();
    if (std::abs(way.x) < std::abs(way.y)) return;
    const int next = ShownIndex() + (way.x > 0.0f ? -1 : 1);
    if (next >= 0 && next < static_cast<int>(pages.size())) Show(next);
}

void UIMainHubViewController::ResetSwipeRecognizer() {
    GestureHost& host = GestureHost::Of(GetEngine());
    host.isCaptured = [bar = TView().mainTabBar](const Platform::SceneObject* touched) {
        for (; touched; touched = touched->Parent()) {
            // Don't turn pages when the player drags in a text field, because dragging the mouse there selects text.
            if (touched == bar.Get() || touched->Get<Platform::TextField>()) return true;
            // In a horizontal scroll area, a swipe scrolls that area. Only at the area's left end can a swipe lead
            // to the previous page.
            const auto* area = touched->Get<Platform::ScrollArea>();
            if (area && area->horizontal && area->Offset().x > 1.0f) return true;
        }
        return false;
    };
    host.Remove(swipe);
    host.Add(swipe);
}

void UIMainHubViewController::Present() {
    wallet->AddOnView(GetView());
    OpenArena();
    inventory = screens.services.caches.PlayerInventoryCache.AddCacheObserverCallback(
        [this](const auto& cache) { camera->SetupCharacter(cache.ActiveDeck()); });
    auto first = std::ranges::find(pages, firstTab, &Page::tab);
    if (first == pages.end()) first = std::ranges::find(pages, HubTab::Home, &Page::tab);
    ShowInitial(static_cast<int>(first - pages.begin()));
    ShowGround();
    screens.services.externalRequests.ReplayRequestHandler->SetReplayHandler(replays);
    ResetSwipeRecognizer();
    everyFrame = TView().Updated.Add([this] {
        CheckShopRefresh();
        CloseOutdated();
        PlayPendingReplay();
    });
    shopLoaded = screens.services.caches.PlayerShopCache.AddCacheObserverCallback([this](const auto&) {
        if (auto* page = FindViewController<IHubShopPage>()) page->UpdateCells();
        CheckPrices();
        screens.services.mailbox.RequestMetadata();  // request mails, too, because a new day may bring new ones
    });
    accounts.ScheduleEvaluateAccountConflicts();
    banners.Start();
    const std::string warning = MatchWarning(Preferences::Of(GetEngine()), *screens.services.caches.Account).Take();
    if (!warning.empty()) screens.services.wireframe.ShowMessage(warning);
}

void UIMainHubViewController::OpenArena() {
    const ScreenServices& services = screens.services;
    const auto& player = services.caches.PlayerCache;
    const auto tour =
        services.configs.TourConfig.GetHighestAffordableUnlockedTour(player.InfoPerTour(), player.SoftCurrency());
    const auto dismissLoading = [&services] {
        for (const char* requester : WaitingForHub) services.wireframe.DismissLoading(requester);
    };
    const auto show = [&services, dismissLoading](Platform::Scene* arena) {
        if (arena) {
            services.engine.scenes.SetActive(*arena);
            ResetArenaVisuals(*arena);
        }
        dismissLoading();
    };
    const auto isMissing = [&services](const Metagame::UITourInfoHolder& one) {
        return services.arenas.WillNeedDownload(one.TourId).needsDownload;
    };
    Metagame::UITourInfoHolder shown = tour;
    while (isMissing(shown) && shown.TourNumber > 0)
        shown = services.configs.TourConfig.GetTourByNumber(shown.TourNumber - 1);
    // If the best arena that the player can afford isn't downloaded yet, show the best downloaded one for now. Download
    // the right arena afterwards, unless the player is on the way to a match.
    const bool isIncomplete = shown.TourId != tour.TourId && !services.hubRequests.ArePopupsHeldBack();
    const auto showAndComplete = [this, tour, show, isIncomplete](Platform::Scene* arena) {
        show(arena);
        if (!isIncomplete) return;
        UITourLoader::Load(screens, *this, tour, UITourLoader::TourDownloadReason::Preview,
                           Platform::WhileAlive(this, show));
    };
    services.arenas.Open(shown.TourId, Platform::WhileAlive(this, showAndComplete));
}

void UIMainHubViewController::Dismiss() {
    screens.services.hubRequests.Clear(*this);
    banners.Stop();
    inventory.End();
    everyFrame.End();
    shopLoaded.End();
    GestureHost::Of(GetEngine()).Remove(swipe);
    TabBarViewController::Dismiss();
}

void UIMainHubViewController::Destroy() {
    banners.Stop();
    if (camera) camera->Object().Destroy();
    for (const auto& waiting : std::exchange(enqueuedViewControllers, {})) {
        if (waiting) waiting->Destroy();
    }
    TabBarViewController::Destroy();
}

void UIMainHubViewController::OnApplicationFocus(bool focused) {
    TabBarViewController::OnApplicationFocus(focused);
    banners.OnApplicationFocus(focused);
}

void UIMainHubViewController::OnApplicationPause(bool paused) {
    TabBarViewController::OnApplicationPause(paused);
    banners.OnApplicationPause(paused);
}

void UIMainHubViewController::DisplayMainHub(bool visible) {
    TView().DisplayHub(visible);
    camera->SetCameraActive(visible);
    ShowGround();
}

void UIMainHubViewController::PresentViewController(UI::ViewController& controller) {
    if (!PresentedViewController()) return ViewController::PresentViewController(controller);
    controller.GetView().Hide();
    enqueuedViewControllers.push_back(&controller);
}

void UIMainHubViewController::DismissViewController(UI::ViewController& controller) {
    ViewController::DismissViewController(controller);
    PresentNextWaiting();
}

void UIMainHubViewController::PresentNextWaiting() {
    while (!enqueuedViewControllers.empty() && !PresentedViewController()) {
        const auto next = enqueuedViewControllers.front();
        enqueuedViewControllers.pop_front();
        if (next) ViewController::PresentViewController(*next);
    }
}

bool UIMainHubViewController::IsPresenting() const {
    return PresentedViewController() || AttachedPopup() ||
           std::ranges::any_of(GetViewControllers(),
                               [](const auto& page) { return page && page->PresentedViewController(); });
}

void UIMainHubView::DisplayHub(bool visible) {
    mainTabBar->SetActive(visible);
    if (Canvas().camera) Canvas().camera->SetEnabled(visible);
}

}  // namespace Marrowvale

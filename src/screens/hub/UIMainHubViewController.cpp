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

// Requesters of the loading screen that the hub takes away once its arena is seen.
constexpr const char* WaitingForHub[] = {"main_menu", "main_menu_or_rejoin_match"};

// As before any match: seen from the near side in the hub's light, with nothing on its scoreboard, and not dimmed for a
// look at a ball.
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

// Whoever draws a finger over the pages taps nothing there, also where nothing goes with it.
class SwipedPages final : public Platform::UiBehaviour, public Platform::IDragHandler {
public:
    bool OnBeginDrag(Platform::PointerEvent& event) override {
        constexpr float LongestRoll = 0.2f;  // of a finger that taps, in inches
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

// What the hub shows makes room for what a tap on the wallet leads to.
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

// A new day has another shop. What was asked for may fail, or bring one that is old already.
void UIMainHubViewController::CheckShopRefresh() {
    constexpr double SecondsBetween = 60.0;
    const double now = GetEngine().time.unscaledTime;
    if (!screens.services.caches.PlayerShopCache.Expired() || now < nextShopRefresh) return;
    nextShopRefresh = now + SecondsBetween;
    shop->RefreshShop();
}

// Whoever runs the game may have changed them, for a new day or while the connection was away.
void UIMainHubViewController::CheckPrices() {
    if (!std::exchange(prices, PriceList(screens.services)).IsOutdated(prices)) return;
    for (outdated = PresentedViewController(); outdated; outdated = outdated->PresentedViewController()) {
        if (!dynamic_cast<const ISelling*>(outdated.Get())) continue;
        return screens.services.wireframe.ShowMessage(screens.Say("prices_changed"));
    }
}

// Which waits for a screen that still comes.
void UIMainHubViewController::CloseOutdated() {
    if (!outdated) return;
    while (auto* above = outdated->PresentedViewController()) above->Close();
    outdated->Back();
}

// A link has asked for it when there was a match, or the first lessons. Whatever else awaits him comes after it.
void UIMainHubViewController::PlayPendingReplay() {
    const ScreenServices& services = screens.services;
    const bool isCovered = services.wireframe.CurrentViewController() != this || IsPresenting();
    auto& requests = *services.externalRequests.ReplayRequestHandler;
    if (!requests.HasPendingReplay() || isCovered || services.hubRequests.DoesAnotherLead()) return;
    requests.PlayPendingReplay([lead = services.hubRequests.TakeLead()] {});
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

// A league that has ended is settled first.
void UIMainHubViewController::ShowRanking() {
    if (ShowLeagueEnd()) return;
    screens.services.caches.LeagueCache.UpdatePreviousPosition();
    auto& ranking = screens.Create(LeagueHubRequest{*this});
    ranking.SetCloseCallback([&ranking] { ranking.Close(); });
    PresentViewController(ranking);
}

// They make room for whom the player wants to play against, as for what a tap on the wallet leads to.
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
            // A mouse that is drawn over a text selects it.
            if (touched == bar.Get() || touched->Get<Platform::TextField>()) return true;
            // What moves sideways itself keeps its fingers, but at its beginning they may lead to the page before.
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
        screens.services.mailbox.RequestMetadata();  // a new day may bring letters, too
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
    // Until his own has come he sees another. On his way to a match he does not wait for it.
    const bool isIncomplete = shown.TourId != tour.TourId && !services.hubRequests.DoesAnotherLead();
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

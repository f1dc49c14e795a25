#include "screens/hub/home/UIMainMenuViewController.h"

#include "match/building/MatchServices.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "modules/mailbox/MailboxManager.h"
#include "modules/monitoring/MonitorManager.h"
#include "platform/scene/WhileAlive.h"
#include "scene/art/OutfitDownloads.h"
#include "screens/cards/StringReplacement.h"
#include "screens/cards/skins/UILoaderView.h"
#include "screens/download/UITourLoader.h"
#include "screens/hub/HubConditions.h"
#include "screens/hub/HubScreens.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/hub/home/AppQuitter.h"
#include "screens/hub/home/UIOfferButtonScrollerWindow.h"
#include "screens/leagues/UILeagueRankingPopupView.h"
#include "screens/matches/CourtWays.h"
#include "screens/matches/matchmaking/MatchmakingScreens.h"
#include "screens/services/MenuMusic.h"
#include "screens/services/TourArenas.h"
#include "screens/shop/wallet/Payments.h"
#include "screens/tutorial/TutorialScreens.h"
#include "ui/blur/UILastPicture.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;

void UIMainMenuView::UpdateButtonsCycles() {
    for (auto& [key, cycle] : buttonsCycles) cycle.Update(GetEngine().time.deltaTime);
}

UIMainMenuViewController::UIMainMenuViewController(UIMainMenuView& view, UIViewControllerFactory& screens,
                                                   const HubPageRequest<HubTab::Home>& request)
    : ViewControllerImplementation(view),
      screens(screens),
      hub(request.hub),
      offers(screens, hub, {view.promotions, view.freeCoinsButton, view.freeStringsButton}),
      shop(screens.services.clients.CreateMetagameShopClient()),
      routines(view),
      monitor(Monitoring::MonitorManager::CreateHistogramMonitor(GetEngine(), routines, screens.services.analytics)) {
    view.playLabel->SetText(screens.Say("button_play"));
    Subscribe(view.playButton->onClick, [this] { Play(); });
    Subscribe(view.cantPlayButton->onClick, [this] { TellOfPurchase(); });
    Subscribe(view.player->onClick, [this] { hub.Camera().PlayTapReaction(); });
    Subscribe(view.leagueView->onClick, [this] { hub.ShowRanking(); });
    SetupButtons();
}

void UIMainMenuViewController::SetupButtons() {
    const UIMainHubPresenter& presenter = hub.Presenter();
    Subscribe(TView().friendView->onClick, [&presenter] { presenter.ShowFriends(); });
    Subscribe(TView().loginPass->onClick, [&presenter] { presenter.PresentLoginPassPopup(); });
    constexpr int PastMatches = 1;  // index of the page in the player's profile
    Subscribe(TView().history->onClick, [&presenter] { presenter.ShowProfilePopup(PastMatches); });
    Subscribe(TView().mail->onClick, [this, &presenter] {
        presenter.PresentInboxTab();
        screens.services.analytics.ClickedInbox("Menu");
    });
    const auto showUnread = [this] {
        const int32_t unread = screens.services.mailbox.UnreadCount();
        TView().mailTip->SetActive(unread > 0);
        TView().mailTipLabel->SetText(std::to_string(unread));
    };
    Subscribe(screens.services.mailbox.UpdatedMetadata, showUnread);
    showUnread();
    // Check every frame, because the cache of the passes doesn't notify observers.
    const auto showGift = [this] {
        TView().giftTip->SetActive(
            HubConditions::ShowPassCardView(screens.services.caches, Metagame::PassCardType::LOGIN));
    };
    Subscribe(TView().Updated, showGift);
    showGift();
}

void UIMainMenuViewController::RefreshIapStatus(bool isWaiting) {
    TView().playButton->Object().SetActive(!isWaiting);
    TView().cantPlayButton->Object().SetActive(isWaiting);
}

void UIMainMenuViewController::TellOfPurchase() {
    screens.services.wireframe.ShowMessage(screens.Say("popup_iap_response_error_description"));
}

void UIMainMenuViewController::ReportLowStrings() {
    const auto& strings = screens.services.caches.PlayerInventoryCache;
    const auto& remote = screens.services.match.configuration.RemoteConfiguration();
    auto& analytics = screens.services.analytics;
    if (strings.DefaultStringCount() < remote.NylonStringsThreshold) analytics.SendNylonStringsThreshold();
    if (strings.StringsCount() < remote.TotalStringsThreshold) analytics.SendTotalStringsThreshold();
    if (strings.StringsCount() == 0) analytics.SendPlayerHasNoStrings();
}

void UIMainMenuViewController::ShowOutfitDownload() {
    const std::string& skin = screens.services.caches.PlayerInventoryCache.ActiveDeck().Skin;
    if (std::exchange(wornSkin, skin) == skin) return;
    if (outfitOnItsWay) outfitOnItsWay->Object().Destroy();
    outfitOnItsWay = UILoaderView::ShowFor(ServiceOf<OutfitDownloads>(GetEngine()).ModelBundle(skin), "CharacterLoader",
                                           *TView().downloadingPanel);
}

void UIMainMenuViewController::Present() {
    monitor->Start("Home");
    hub.Camera().ShowMainMenuCamera();
    ReportLowStrings();
    const ScreenServices& services = screens.services;
    const bool hasPlayed = services.caches.PlayerCache.TotalMatches() > 0;
    for (const auto& later : TView().hideTillAfter1stMatch) later->SetActive(hasPlayed);
    RefreshIapStatus(shop->WaitingForIapResponse());
    observations.push_back(
        shop->AddUpdatedIapStatusObserverCallback([this](bool isWaiting) { RefreshIapStatus(isWaiting); }));
    observations.push_back(services.caches.PlayerCache.AddCacheObserverCallback(
        [this](const auto& player) { TView().playerName->SetText(Platform::RichText::Escape(player.Name())); }));
    observations.push_back(services.caches.LeagueCache.AddCacheObserverCallback([this](const auto& league) {
        TView().txtLeagueName->SetText(screens.SayName(league.NameKey()));
        ShowCrest(*TView().leagueImage, league.Type());
    }));
    observations.push_back(services.caches.PlayerInventoryCache.AddCacheObserverCallback([this](const auto&) {
        offers.SetupFreeRewards();
        ShowOutfitDownload();
    }));
    TView().promotions->SetUp();
    hub.Wallet().PlayEnterAnimation();
    Arrive();
}

// Gives the player a moment to see the hub before any popup opens.
void UIMainMenuViewController::Arrive() {
    constexpr float SecondsToLookAround = 1.5f;
    if (isLoaded || screens.services.hubRequests.ArePopupsHeldBack()) return PresentWhatIsDue();
    const auto present = [this] {
        if (!hub.IsPresenting()) PresentWhatIsDue();
    };
    arrival = routines.DispatchAsync(present, SecondsToLookAround);
}

void UIMainMenuViewController::Dismiss() {
    routines.StopCoroutine(arrival);
    observations.clear();
    monitor->Complete();
}

// Opens a popup that is due. On the player's arrival in the hub, any popup can open. Later, only popups about recent
// events can open.
void UIMainMenuViewController::PresentWhatIsDue() {
    using enum UIMainHubTrigger;
    constexpr UIMainHubTrigger OnArrival[] = {LeagueChange,          LeagueRankUp,         TournamentEvent,
                                              TournamentTransition,  CumulativeRecharge,   CurrencyPromotion,
                                              ShopDiscountPromotion, ShopGetMorePromotion, UpgradePromotion,
                                              TournamentNotice,      BullseyeNotice,       Rating,
                                              ComebackPopup,         InboxPopup,           DoubleLossOffers,
                                              BullseyeIntro,         LoginPassPopup,       InviteFriendPopup};
    constexpr UIMainHubTrigger Urgent[] = {InboxPopupForce};
    constexpr UIMainHubTrigger Later[] = {TournamentTransition, LeagueChange, LeagueRankUp, DoubleLossOfferAgain};
    UIMainHubPresentRequestPool& requests = screens.services.hubRequests;
    if (requests.ArePopupsHeldBack()) return;
    if (std::exchange(isLoaded, true)) {
        requests.PresentAny(Later);
        return;
    }
    requests.PresentAny(OnArrival);
    requests.PresentAny(Urgent);
    // The first login of a new player doesn't load the events. Load them now, so that their tab shows the free tries.
    // Don't load them earlier, because a popup about Bullseye would then open instead of the gifts.
    const ScreenServices& services = screens.services;
    if (!services.caches.BullseyeCache.CurrentBullseye()) services.clients.CreateEventsClient()->RefreshEvents();
}

void UIMainMenuViewController::Play() {
    const ScreenServices& services = screens.services;
    if (hub.ShowLeagueEnd()) return;
    const auto tour = services.caches.PlayerCache.HighestAvailableTour(services.configs.TourConfig);
    services.analytics.PressedPlayOnMainMenu();
    if (tour.IsPractice) return PlayPractice(tour);
    if (shop->WaitingForIapResponse()) {
        return TellOfPurchase();
    }
    if (!services.caches.PlayerCache.CanEnterMatchMaking()) {
        return hub.PresentViewController(screens.Create(NegativeGemsPopupRequest{hub}));
    }
    // The match costs coins, but players can enter only if they also own at least the same number of gems. These gems
    // aren't spent. Offer gems to players who have too few. Skip this check if no gems are for sale.
    const bool areForSale = !services.caches.PlayerShopCache.ShopGems().empty();
    PayWithGems(screens, hub, hub.Wallet(),
                {.cost = areForSale ? tour.EntryFee : 0,
                 .location = "EnterFee",
                 .pay = [this, tour] { Enter(tour); },
                 .reason = "GemsPromotionForEnterTour"});
}

void UIMainMenuViewController::Enter(const Metagame::UITourInfoHolder& tour) {
    const auto enter = [this, tour](Platform::Scene* arena) {
        if (arena) return ShowMatchmaking(tour);
        screens.services.wireframe.ShowMessage(screens.Say("match_connection_error"));
    };
    UITourLoader::Load(screens, hub, tour, UITourLoader::TourDownloadReason::Match, WhileAlive(this, enter));
}

void UIMainMenuViewController::ShowMatchmaking(const Metagame::UITourInfoHolder& tour) {
    const auto change = StringReplacement::Make(screens.services, "Matchmaking auto-equip");
    if (change.ranOut.empty()) return PresentMatchmaking(tour, {});
    if (change.replacement.empty()) return hub.Presenter().PresentOutOfStringPopup();
    change.Tell(screens.services, WhileAlive(this, [this, tour, change] { PresentMatchmaking(tour, change.ranOut); }));
}

void UIMainMenuViewController::PresentMatchmaking(const Metagame::UITourInfoHolder& tour,
                                                  const std::string& replacedString) {
    const ScreenServices& services = screens.services;
    const auto& player = services.caches.PlayerCache;
    PlayMusic(services.engine, Audio::MusicState::SearchingForOpponent);
    services.analytics.PressedEnterTour(tour.EntryFee, tour.TourNumber, player.Trophies(), tour.WinTrophies);
    UI::UILastPicture::Keep(services.engine);
    hub.DisplayMainHub(false);
    const auto comeBack = Platform::WhileAlive(this, [this] {
        PlayMusic(screens.services.engine, Audio::MusicState::MainMenu);
        hub.DisplayMainHub(true);
        hub.OpenArena();
        monitor->Complete();
        monitor->Start("Home");
    });
    hub.PresentViewController(screens.Create(MatchmakingRequest{
        .tour = tour, .wallet = hub.Wallet(), .onCancelled = comeBack, .replacedString = replacedString}));
}

void UIMainMenuViewController::PlayPractice(const Metagame::UITourInfoHolder& practice) {
    const ScreenServices& services = screens.services;
    const UI::Loading loading = services.wireframe.ShowLoading();
    PlayMusic(services.engine, Audio::MusicState::None);
    services.arenas.Open(practice.TourId, Platform::WhileAlive(this, [this, loading](Platform::Scene* court) {
                             const ScreenServices& services = screens.services;
                             if (!court) {
                                 services.wireframe.ShowMessage(screens.Say("match_connection_error"));
                                 return PlayMusic(services.engine, Audio::MusicState::MainMenu);
                             }
                             EnterCourt(services, *court, false);
                             services.wireframe.PresentViewController(
                                 screens.Create(TimeTrialRequest{[&screens = screens] { GoToMainMenu(screens); }}));
                         }));
}

void UIMainMenuViewController::Back() {
    auto& popup = screens.services.basicFactory.CreateGenericPopupViewController();
    const auto close = [&popup] { popup.Close(); };
    const auto quit = [this, close] {
        screens.services.analytics.SendBackButtonQuit();
        AppQuitter::QuitUtil::Quit(screens.services.engine);
        close();
    };
    popup.SetupTwoButtons(
        {screens.Say("quit_confirmation_title"), screens.Say("quit_game_message", {screens.Say("game_name")})},
        {screens.Say("quit_leave"), quit, GenericPopupButtonStyle::Red, Audio::ButtonAudioType::Confirm},
        {screens.Say("quit_stay"), close, GenericPopupButtonStyle::None, Audio::ButtonAudioType::Cancel},
        {"", close, GenericPopupButtonStyle::None, Audio::ButtonAudioType::Back});
    hub.PresentViewController(popup);
}

}  // namespace Marrowvale

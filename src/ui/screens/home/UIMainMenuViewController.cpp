#include "ui/screens/home/UIMainMenuViewController.h"

#include "ui/screens/ScreenPackages.h"
#include "ui/screens/hub/UIMainHubPresentRequestPool.h"
#include "ui/screens/matchmaking/MatchmakingRequest.h"
#include "ui/screens/services/MenuMusic.h"
#include "ui/screens/services/TourArenas.h"

namespace Marrowvale {

UIMainMenuViewController::UIMainMenuViewController(UIMainMenuView& view, UIViewControllerFactory& screens,
                                                   UIMainHubViewController& hub)
    : ViewControllerImplementation(view), screens(screens), hub(hub) {
    view.playLabel->SetText(screens.Say("button_play"));
    Subscribe(view.playButton->onClick, [this] { PlayCallback(); });
    for (const auto& way : {view.friendView, view.mail, view.loginPass, view.promotionActivityContent}) way->SetActive(false);
    Subscribe(view.leagueView->onClick, [this] { ShowLeague(); });
}

void UIMainMenuViewController::Present() {
    hub.Camera().ShowMainMenuCamera();
    const ScreenServices& services = screens.services;
    observations.push_back(services.caches.PlayerCache.AddCacheObserverCallback(
        [this](const auto& player) { TView().playerName->SetText(player.Name()); }));
    observations.push_back(services.caches.LeagueCache.AddCacheObserverCallback(
        [this](const auto& league) { TView().txtLeagueName->SetText(screens.Say(league.NameKey())); }));
    PresentWhatIsDue();
}

// Much may have happened when the player comes to the hub; later only what happens meanwhile counts.
void UIMainMenuViewController::PresentWhatIsDue() {
    using enum UIMainHubTrigger;
    constexpr UIMainHubTrigger OnArrival[] = {
        LeagueChange,      LeagueRankUp,          TournamentEvent,      TournamentTransition, CumulativeRecharge,
        CurrencyPromotion, ShopDiscountPromotion, ShopGetMorePromotion, UpgradePromotion,     TournamentNotice,
        BullseyeNotice,    Rating,                ComebackPopup,        InboxPopup,           DoubleLossOffers,
        BullseyeIntro,     LoginPassPopup,        InviteFriendPopup};
    constexpr UIMainHubTrigger Urgent[] = {InboxPopupForce};
    constexpr UIMainHubTrigger Later[] = {TournamentTransition, LeagueChange, LeagueRankUp};
    UIMainHubPresentRequestPool& requests = screens.services.hubRequests;
    if (std::exchange(isLoaded, true)) {
        requests.PresentAny(Later);
        return;
    }
    requests.PresentAny(OnArrival);
    requests.PresentAny(Urgent);
}

// A league that has ended is settled first.
void UIMainMenuViewController::ShowLeague() {
    constexpr UIMainHubTrigger Change[] = {UIMainHubTrigger::LeagueChange};
    if (!screens.services.hubRequests.PresentAny(Change)) hub.ShowRanking();
}

void UIMainMenuViewController::PlayCallback() {
    if (isPlayRequested) return;
    isPlayRequested = true;
    const ScreenServices& services = screens.services;
    const auto tour = services.caches.PlayerCache.HighestAvailableTour(services.configs.TourConfig);
    services.analytics.PressedPlayOnMainMenu();
    if (!CanEnter(tour)) return EndPlayRequest();
    services.arenas.Open(tour.TourId, [self = Platform::Ref<UIMainMenuViewController>(this), tour](auto* arena) {
        if (!self) return;
        if (arena) return self->ShowMatchmaking(tour);
        self->screens.services.wireframe.ShowMessage(self->screens.Say("match_connection_error"));
        self->EndPlayRequest();
    });
}

bool UIMainMenuViewController::CanEnter(const Metagame::UITourInfoHolder& tour) {
    const auto& player = screens.services.caches.PlayerCache;
    const auto refuse = [this](const std::string& message) {
        screens.services.wireframe.ShowMessage(message);
        return false;
    };
    const int32_t missingGems = tour.EntryFee - player.HardCurrency();
    if (missingGems > 0) return refuse(screens.Say("popup_missing_gems_title", {std::to_string(missingGems)}));
    if (!player.CanEnterMatchMaking()) return refuse(screens.Say("popup_negative_gems_title"));
    return true;
}

void UIMainMenuViewController::ShowMatchmaking(const Metagame::UITourInfoHolder& tour) {
    const ScreenServices& services = screens.services;
    const auto& player = services.caches.PlayerCache;
    PlayMusic(services.engine, Audio::MusicState::SearchingForOpponent);
    services.analytics.PressedEnterTour(tour.EntryFee, tour.TourNumber, player.Trophies(), tour.WinTrophies);
    hub.DisplayMainHub(false);
    hub.PresentViewController(screens.Create(MatchmakingRequest{
        tour, hub.Wallet(), [self = Platform::Ref<UIMainMenuViewController>(this)] {
            if (!self) return;
            PlayMusic(self->screens.services.engine, Audio::MusicState::MainMenu);
            self->hub.DisplayMainHub(true);
            self->EndPlayRequest();
        }}));
}

void UIMainMenuViewController::EndPlayRequest() { isPlayRequested = false; }

void UIMainMenuViewController::Back() {
    if (!isPlayRequested) ShowQuitPopup();
}

void UIMainMenuViewController::ShowQuitPopup() {
    auto& popup = screens.services.basicFactory.CreateGenericPopupViewController();
    const auto close = [&popup] { popup.Close(); };
    const auto quit = [this] {
        screens.services.analytics.SendBackButtonQuit();
        screens.services.engine.Quit();
    };
    popup.SetupTwoButtons(
        {screens.Say("quit_confirmation_title"), screens.Say("quit_game_message", {screens.Say("game_name")})},
        {screens.Say("popup_button_cancel"), close, GenericPopupButtonStyle::Blue, Audio::ButtonAudioType::Cancel},
        {screens.Say("popup_button_yes"), quit, GenericPopupButtonStyle::Blue, Audio::ButtonAudioType::Confirm},
        {"", close, GenericPopupButtonStyle::Blue, Audio::ButtonAudioType::Back});
    hub.PresentViewController(popup);
}

void AddHomeScreens(UIViewControllerFactory& screens) {
    using Request = HubPageRequest<HubTab::Home>;
    screens.Add<Request>([](auto& factory, const Request& request) -> UI::TabBarItemViewController& {
        return UI::Framework::Of(factory.services.engine)
            .template Create<UIMainMenuViewController>("MainMenuView", factory, request.hub);
    });
}

}  // namespace Marrowvale

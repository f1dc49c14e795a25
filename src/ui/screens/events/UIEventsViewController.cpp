#include "ui/screens/events/UIEventsViewController.h"

#include "analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "ui/framework/wireframe/UITennisSceneWireframe.h"
#include "ui/screens/events/EventScreens.h"
#include "ui/screens/events/bullseye/BullseyeTime.h"
#include "ui/screens/events/bullseye/UIBullseyeMainMenuViewController.h"
#include "ui/screens/events/tournaments/TournamentTime.h"
#include "ui/screens/hub/UIMainHubPresentRequestPool.h"
#include "ui/screens/hub/UIMainHubViewController.h"

namespace Marrowvale {

using Platform::WhileAlive;

namespace {

constexpr const char* ShownToday = "HasTodayShowActivity";

}  // namespace

UIEventsViewController::UIEventsViewController(UIEventsView& view, UIViewControllerFactory& screens,
                                               const HubPageRequest<HubTab::Events>& request)
    : ViewControllerImplementation(view),
      screens(screens),
      hub(request.hub),
      events(screens.services.clients.CreateEventsClient()),
      lifetimeEvents(Preferences::Of(GetEngine()), *screens.services.caches.Account),
      hasNews(!lifetimeEvents.IsTodayHasSeen(ShownToday, Utils::SystemClockUtil())) {
    auto& caches = screens.services.caches;
    Subscribe(view.bullseyeCard->onClick, [this] { GotoActivity(ActivityName::BullseyeView, false); });
    Subscribe(view.tournamentCard->onClick, [this] {
        GotoActivity(ActivityName::TournamentView, this->screens.services.caches.TournamentCache.HasSignedTournament());
    });
    Subscribe(view.tournamentRules->onClick, [this] {
        const auto tournament = ShownTournament();
        this->screens.services.analytics.ClickedTournamentRules(*tournament);
        hub.PresentViewController(this->screens.Create(TournamentRulesRequest{tournament}));
    });
    Subscribe(view.Updated, [this] { Update(); });
    Subscribe(caches.TournamentCache.SeenTransition, [this] { UpdateTabBarItem(); });
    observations.push_back(caches.BullseyeCache.AddCacheObserverCallback([this](const auto&) { ShowCards(); }));
    observations.push_back(caches.TournamentCache.AddCacheObserverCallback([this](const auto&) { ShowCards(); }));
}

// Who has come today for the first time has not heard of the events yet.
void UIEventsViewController::Present() {
    hub.Camera().ShowEventsCamera();  // who comes from an event begins here
    if (!screens.services.caches.BullseyeCache.CurrentBullseye()) events->RefreshEvents();
    hasNews = false;
    ShowCards();
    constexpr UIMainHubTrigger Results[] = {UIMainHubTrigger::TournamentTransition};
    screens.services.hubRequests.PresentAny(Results);
}

std::shared_ptr<const Metagame::TournamentInfo> UIEventsViewController::ShownTournament() const {
    const auto& cache = screens.services.caches.TournamentCache;
    if (cache.IsTournamentOver()) return nullptr;
    if (const auto own = cache.SignedTournament()) return {own, &own->Tournament};
    return cache.NextTournament();
}

bool UIEventsViewController::HasUnlockedTournaments() const {
    const ScreenServices& services = screens.services;
    const auto& tours = services.configs.TourConfig;
    return services.caches.PlayerCache.HighestUnlockedTour(tours) >=
           tours.GetTourById(services.configs.EventsConfig.MinTournamentTourId);
}

bool UIEventsViewController::IsBullseyeOpen() const {
    const auto& cache = screens.services.caches.BullseyeCache;
    return cache.IsAvailable() && cache.UnlockedBullseye();
}

void UIEventsViewController::GotoActivity(ActivityName activity, bool hasSignedTournament) {
    const auto& caches = screens.services.caches;
    const bool isBullseye = activity == ActivityName::BullseyeView;
    if (isBullseye ? !caches.BullseyeCache.IsAvailable() : !ShownTournament())
        return screens.services.wireframe.ShowMessage(screens.Say("activity_look_forward_to"));
    isBullseye ? GotoBullseye() : GotoTournament(hasSignedTournament);
}

// What has not opened yet tells when it will.
void UIEventsViewController::GotoBullseye() {
    const auto& cache = screens.services.caches.BullseyeCache;
    if (!cache.UnlockedBullseye()) return hub.PresentViewController(screens.Create(BullseyeLockNoticeRequest{}));
    if (cache.IsTeaserTime()) {
        screens.Create(
            BullseyeNoticeRequest{WhileAlive(this, [this] { GotoActivity(ActivityName::BullseyeView, false); })});
        return;
    }
    hub.PresentViewController(
        UI::Framework::Of(GetEngine()).Create<UIBullseyeMainMenuViewController>("BullseyeMainMenuView", screens, hub));
}

void UIEventsViewController::GotoTournament(bool hasSigned) {
    const auto& cache = screens.services.caches.TournamentCache;
    if (hasSigned) return hub.PresentViewController(screens.Create(TournamentRequest{hub}));
    if (!HasUnlockedTournaments()) return hub.PresentViewController(screens.Create(TournamentLockNoticeRequest{}));
    if (cache.ShouldShowTournamentTeaser()) {
        screens.Create(TournamentNoticeRequest{
            cache.NextTournament(), WhileAlive(this, [this] { GotoActivity(ActivityName::TournamentView, false); })});
        return;
    }
    hub.PresentViewController(screens.Create(TournamentSignUpRequest{hub}));
}

void UIEventsViewController::ShowCards() {
    TView().bullseyeLock->SetActive(!IsBullseyeOpen());
    const auto tournament = ShownTournament();
    TView().tournamentCard->Object().SetActive(tournament != nullptr);
    if (tournament) ShowTournament();
    Update();
    UpdateTabBarItem();
}

void UIEventsViewController::ShowTournament() {
    const ScreenServices& services = screens.services;
    const auto& cache = services.caches.TournamentCache;
    const auto tournament = ShownTournament();
    const auto own = cache.SignedTournament();
    const auto& ownLeague = services.configs.EventsConfig.GetLeagueInfoBySubleague(services.caches.LeagueCache.Type());
    const auto league = own ? own->League : tournament->GetSuggestedLeague(ownLeague.LeagueType);
    const int32_t gems = league ? league->GetReward(1).HardCurrency : 0;
    TView().tournamentCard->Object().GetInChildren<UITournamentGroundView>()->Show(*tournament);
    TView().tournamentName->SetText(tournament->Name(services.texts));
    TView().tournamentLock->SetActive(!own && !HasUnlockedTournaments());
    TView().tournamentPrize->SetActive(gems > 0);
    TView().tournamentGems->SetText(std::to_string(gems));
}

std::string UIEventsViewController::News() const {
    const auto& bullseye = screens.services.caches.BullseyeCache;
    const auto& tournaments = screens.services.caches.TournamentCache;
    const bool isBullseyeOpen = bullseye.UnlockedBullseye() && (bullseye.CanStart() || bullseye.IsActive());
    if (isBullseyeOpen && bullseye.ShouldSeeFreeTicket()) return "bullseye_free_ticket";
    if (!hasNews) return {};
    if (isBullseyeOpen) return bullseye.ShouldSeeLastDays() ? "bullseye_last_days" : "new_label";
    return HasUnlockedTournaments() && tournaments.IsAvailable() ? "new_label" : "";
}

void UIEventsViewController::UpdateTabBarItem() {
    auto& tab = *hub.TView().tab.at(static_cast<size_t>(HubTab::Events));
    const std::string news = News();
    if (news.empty()) return tab.DeactivateMessage();
    tab.ActivateMessage(screens.Say(news));
    if (hasNews) lifetimeEvents.MarkToday(ShownToday, Utils::SystemClockUtil());
}

void UIEventsViewController::Update() {
    const ScreenServices& services = screens.services;
    auto& cache = services.caches.TournamentCache;
    TView().bullseyePlay->SetActive(IsBullseyeOpen() && !services.caches.BullseyeCache.IsTeaserTime());
    TView().bullseyeTime->SetText(BullseyeTime(services.caches.BullseyeCache, services.texts));
    const auto tournament = ShownTournament();
    if (!tournament) return;
    const auto own = cache.SignedTournament();
    const bool isOpen = tournament->State() == Metagame::TournamentState::OpenForRegistration;
    const char* action = own ? (own->HasMatchesAvailable() ? "button_play" : "tournaments_see")
                             : (isOpen ? "tournaments_join" : "tournaments_see");
    TView().tournamentAction->SetText(screens.Say(action));
    TView().tournamentTime->SetText(own ? TournamentTime(*own, services.texts)
                                        : TournamentTime(*tournament, services.texts));
    TView().steps->Show(*tournament);
    // The next one is there soon.
    constexpr double SecondsBetween = 10.0;
    const double now = GetEngine().time.unscaledTime;
    if (tournament->RemainingRemovalTime() > 0 || now < nextRefresh) return;
    nextRefresh = now + SecondsBetween;
    events->RefreshEvents();
}

}  // namespace Marrowvale

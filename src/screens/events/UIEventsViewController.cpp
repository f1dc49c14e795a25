#include "screens/events/UIEventsViewController.h"

#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "model/text/MetagameUtil.h"
#include "modules/monitoring/MonitorManager.h"
#include "platform/scene/WhileAlive.h"
#include "screens/events/EventScreens.h"
#include "screens/events/bullseye/BullseyeTime.h"
#include "screens/events/bullseye/UIBullseyeMainMenuViewController.h"
#include "screens/events/tournaments/TournamentTime.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/hub/UIMainHubViewController.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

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
      routines(view),
      monitor(Monitoring::MonitorManager::CreateHistogramMonitor(GetEngine(), routines, screens.services.analytics)) {
    auto& caches = screens.services.caches;
    Subscribe(view.bullseyeCard->onClick, [this] { Tap(ActivityName::BullseyeView); });
    Subscribe(view.tournamentCard->onClick, [this] { Tap(ActivityName::TournamentView); });
    Subscribe(view.bullseyeRules->onClick,
              [this] { hub.PresentViewController(this->screens.Create(BullseyeFaqRequest())); });
    Subscribe(view.tournamentRules->onClick, [this] {
        this->screens.services.analytics.ClickedTournamentRules(*shown);
        hub.PresentViewController(this->screens.Create(TournamentRulesRequest{shown}));
    });
    Subscribe(view.Updated, [this] { Update(); });
    Subscribe(caches.TournamentCache.SeenTransition, [this] { UpdateTabBarItem(); });
    observations.push_back(caches.BullseyeCache.AddCacheObserverCallback([this](const auto&) { ShowCards(); }));
    observations.push_back(caches.TournamentCache.AddCacheObserverCallback([this](const auto&) { ShowCards(); }));
    events->SubscribeToPromotion({});
}

void UIEventsViewController::Present() {
    monitor->Start("Events");
    hub.Camera().ShowEventsCamera();  // a tap on the tab does this, too, but the hub can also open with this page
    if (!HasBullseye() || IsRoundSettled()) events->RefreshEvents();
    ShowCards();
    hasNews = false;
    UpdateTabBarItem();
    PresentResults();
}

void UIEventsViewController::Dismiss() { monitor->Complete(); }

void UIEventsViewController::PresentResults() {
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

// Returns true until the Bullseye event ends, even if the player can no longer play it.
bool UIEventsViewController::HasBullseye() const {
    const auto event = screens.services.caches.BullseyeCache.CurrentBullseye();
    return event && screens.services.caches.Clock.Now() <= event->EndTime;
}

// Returns true if the results of the player's last round are final but haven't been loaded yet.
bool UIEventsViewController::IsRoundSettled() const {
    const auto own = screens.services.caches.TournamentCache.SignedTournament();
    const auto* bracket = own ? own->LastBracket() : nullptr;
    return bracket && !bracket->Promoted && bracket->Round.LimitTime < bracket->Round.Now();
}

bool UIEventsViewController::IsBullseyeOpen() const {
    const auto& cache = screens.services.caches.BullseyeCache;
    return cache.IsAvailable() && cache.UnlockedBullseye();
}

bool UIEventsViewController::IsThere(ActivityName activity) const {
    return activity == ActivityName::BullseyeView ? screens.services.caches.BullseyeCache.IsAvailable()
                                                  : ShownTournament() != nullptr;
}

void UIEventsViewController::Tap(ActivityName activity) {
    if (!IsThere(activity)) return screens.services.wireframe.ShowMessage(screens.Say("activity_look_forward_to"));
    // Update the tournament first, because other players have probably played matches since the last update.
    if (activity == ActivityName::TournamentView) events->RefreshTournament();
    GotoActivity(activity, screens.services.caches.TournamentCache.HasSignedTournament());
}

void UIEventsViewController::GotoActivity(ActivityName activity, bool hasSignedTournament) {
    if (!IsThere(activity)) return;
    activity == ActivityName::BullseyeView ? GotoBullseye() : GotoTournament(hasSignedTournament);
}

// Opens the Bullseye event, or a notice if the event is locked or hasn't opened yet.
void UIEventsViewController::GotoBullseye() {
    const auto& cache = screens.services.caches.BullseyeCache;
    if (!cache.UnlockedBullseye()) return hub.PresentViewController(screens.Create(BullseyeLockNoticeRequest{}));
    if (cache.IsTeaserTime()) {
        return hub.AttachViewController(screens.Create(
            BullseyeNoticeRequest{WhileAlive(this, [this] { GotoActivity(ActivityName::BullseyeView, false); })}));
    }
    hub.PresentViewController(
        UI::Framework::Of(GetEngine()).Create<UIBullseyeMainMenuViewController>("BullseyeMainMenuView", screens, hub));
}

void UIEventsViewController::GotoTournament(bool hasSigned) {
    const auto& cache = screens.services.caches.TournamentCache;
    if (hasSigned) return hub.PresentViewController(screens.Create(TournamentRequest{hub}));
    if (!HasUnlockedTournaments()) return hub.PresentViewController(screens.Create(TournamentLockNoticeRequest{}));
    if (cache.ShouldShowTournamentTeaser()) {
        return hub.AttachViewController(screens.Create(TournamentNoticeRequest{
            cache.NextTournament(), WhileAlive(this, [this] { GotoActivity(ActivityName::TournamentView, false); })}));
    }
    hub.PresentViewController(screens.Create(TournamentSignUpRequest{hub}));
}

void UIEventsViewController::ShowCards() {
    ShowBullseye();
    const auto previous = std::exchange(shown, ShownTournament());
    ShowTournament();
    Update();
    UpdateTabBarItem();
    if (shown != previous && hasFocus) PresentResults();
}

void UIEventsViewController::ShowBullseye() {
    const bool isThere = HasBullseye();
    TView().bullseyeLock->SetActive(!IsBullseyeOpen());
    TView().bullseyeClosed->SetActive(!isThere);
    TView().bullseyeRules->Object().SetActive(isThere);
    TView().bullseyeTime->Object().Parent()->SetActive(isThere);
    TView().bullseyeDates->Object().SetActive(isThere);
    if (!isThere) return;
    const auto event = screens.services.caches.BullseyeCache.CurrentBullseye();
    TView().bullseyeDates->SetText(
        Metagame::MetagameUtil::DaysFormat(event->OpenDate(), event->CloseDate(), screens.services.texts));
}

void UIEventsViewController::ShowTournament() {
    const ScreenServices& services = screens.services;
    auto& ground = *TView().tournamentCard->Object().GetInChildren<UITournamentGroundView>();
    TView().tournamentClosed->SetActive(!shown);
    TView().tournamentOffer->SetActive(shown != nullptr);
    TView().tournamentRules->Object().SetActive(shown != nullptr);
    TView().tournamentTime->Object().Parent()->SetActive(shown != nullptr);
    TView().steps->Object().SetActive(shown != nullptr);
    if (!shown) {
        ground.Show("");
        TView().tournamentName->SetText(screens.Say("matchlog_tournament_label"));
        return TView().tournamentLock->SetActive(true);
    }
    const auto own = services.caches.TournamentCache.SignedTournament();
    const auto& ownLeague = services.configs.EventsConfig.GetLeagueInfoBySubleague(services.caches.LeagueCache.Type());
    const auto league = own ? own->League : shown->GetSuggestedLeague(ownLeague.LeagueType);
    const int32_t gems = league ? league->GetReward(1).HardCurrency : 0;
    ground.Show(*shown);
    TView().tournamentName->SetText(shown->Name(services.texts));
    TView().tournamentLock->SetActive(!own && !HasUnlockedTournaments());
    TView().tournamentPrize->SetActive(gems > 0);
    TView().tournamentGems->SetText(std::to_string(gems));
}

bool UIEventsViewController::ShowNews(UIMainHubTabBarItemView& tab) const {
    const auto& bullseye = screens.services.caches.BullseyeCache;
    const auto& tournaments = screens.services.caches.TournamentCache;
    const auto say = [&](const char* key) {
        tab.ActivateMessage(screens.Say(key));
        return true;
    };
    const bool isBullseyeOpen = bullseye.UnlockedBullseye() && bullseye.CanPlay();
    if (isBullseyeOpen && bullseye.ShouldSeeFreeTicket()) return say("bullseye_free_ticket");
    if (!hasNews) return false;
    if (isBullseyeOpen) {
        const bool isBesideTournament = bullseye.IsActive() && tournaments.IsAvailable();
        return say(bullseye.ShouldSeeLastDays() && !isBesideTournament ? "bullseye_last_days" : "new_label");
    }
    if (!HasUnlockedTournaments() || !tournaments.IsAvailable()) return false;
    if (!tournaments.ShouldShowTournamentTeaser()) return say("new_label");
    tab.ActivateBadge("!", UIMainHubTabBarItemView::BadgeType::Red);
    return true;
}

void UIEventsViewController::UpdateTabBarItem() {
    const Utils::SystemClockUtil clock;
    auto& tab = *hub.TView().tab.at(static_cast<size_t>(HubTab::Events));
    hasNews |= !lifetimeEvents.IsTodayHasSeen(ShownToday, clock);
    tab.DeactivateMessage();
    tab.DeactivateBadge();
    if (ShowNews(tab) && hasNews) lifetimeEvents.MarkToday(ShownToday, clock);
}

void UIEventsViewController::Update() {
    const ScreenServices& services = screens.services;
    auto& cache = services.caches.TournamentCache;
    const auto& bullseye = services.caches.BullseyeCache;
    TView().bullseyePlay->SetActive(bullseye.UnlockedBullseye() && bullseye.CanPlay());
    TView().bullseyeTime->SetText(BullseyeTime(bullseye, services.texts));
    if (shown && shown->RemainingRemovalTime() <= 0) cache.SetTournamentOver();
    if (cache.IsTournamentOver()) RefreshSoon();
    // Compare the tournaments every frame, because EventsClient::RefreshEvents() replaces the tournament without
    // notifying observers.
    if (shown != ShownTournament()) return ShowCards();
    if (!shown) return;
    const auto own = cache.SignedTournament();
    using Metagame::TournamentState, Metagame::PlayerTournamentState;
    const TournamentState state = shown->State();
    const bool isOpen = state == TournamentState::OpenForRegistration;
    const char* action = own ? (own->HasMatchesAvailable() ? "button_play" : "tournaments_see")
                             : (isOpen ? "tournaments_join" : "tournaments_see");
    TView().tournamentAction->SetText(screens.Say(action));
    TView().tournamentTime->SetText(own ? TournamentTime(*own, services.texts)
                                        : TournamentTime(*shown, services.texts));
    TView().steps->Show(*shown);
    // Promise a prize only to players who are still in the tournament or can still join it.
    const bool isOver =
        own ? own->State() == PlayerTournamentState::Disqualified || own->State() == PlayerTournamentState::Finished
            : !isOpen && state != TournamentState::Teaser;
    if (isOver) TView().tournamentPrize->SetActive(false);
}

// Reloads the events, at most every ten seconds, until the back-end offers the next tournament. A finalist must first
// see how the last one ended.
void UIEventsViewController::RefreshSoon() {
    constexpr double SecondsBetween = 10.0;
    const double now = GetEngine().time.unscaledTime;
    if (now < nextRefresh) return;
    nextRefresh = now + SecondsBetween;
    if (!screens.services.caches.TournamentCache.HasPendingTransition()) return events->RefreshEvents();
    if (hasFocus && !hub.IsPresenting()) PresentResults();
}

}  // namespace Marrowvale

#include "screens/events/tournaments/UITournamentNoticeViewController.h"

#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/caches/account/LifetimeEvents.h"
#include "platform/scene/WhileAlive.h"
#include "screens/events/tournaments/TournamentTime.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/leagues/UILeagueRankingPopupView.h"

namespace Marrowvale {

UITournamentNoticeViewController::UITournamentNoticeViewController(
    UITournamentNoticeView& view, UIViewControllerFactory& screens,
    std::shared_ptr<const Metagame::TournamentInfo> about, std::function<void()> goThere, bool isInvitation)
    : PopupViewController(view), screens(screens), tournament(std::move(about)) {
    view.costs->Object().SetActive(false);
    const auto tells = [this, isInvitation] { return isInvitation && tournament && league; };
    close = [this, tells] {
        if (!IsReady()) return;
        if (tells()) this->screens.services.analytics.TournamentEventPopupClosed(*tournament, *league);
        Leave();
    };
    Subscribe(view.close->onClick, close);
    Subscribe(view.go->onClick, [this, tells, goThere] {
        if (!goThere) return close();
        if (!IsReady()) return;
        if (tells()) this->screens.services.analytics.TournamentEventPopupLetsGo(*tournament, *league);
        Leave(goThere);
    });
    if (!tournament) return;
    // Close the popup when its tournament has been replaced by the next tournament.
    Subscribe(view.Updated, [this] {
        const auto next = this->screens.services.caches.TournamentCache.NextTournament();
        if (next && next->Id != tournament->Id) LeaveNow();
    });
    const ScreenServices& services = screens.services;
    const auto& ownLeague = services.configs.EventsConfig.GetLeagueInfoBySubleague(services.caches.LeagueCache.Type());
    league = tournament->GetSuggestedLeague(ownLeague.LeagueType);
    view.Object().GetInChildren<UITournamentGroundView>()->Show(*tournament);
    view.tournamentName->SetText(tournament->Name(services.texts));
    view.steps->Show(*tournament);
    view.goLabel->SetText(screens.Say(goThere ? "tournaments_see" : "end_match_continue"));
    view.leagueName->Object().Parent()->SetActive(league.has_value());
    if (league) {
        ShowCrest(*view.leagueCrest, league->Type);
        view.leagueName->SetText(league->Name(services.texts));
    }
    const auto rewards = league ? league->GetRewards() : std::vector<Metagame::TournamentRewardInfo>();
    for (size_t i = 0; i < std::min<size_t>(rewards.size(), 3); ++i) {
        auto& cell = view.prize->Create<UITournamentPrizeViewCell>(*view.prizes);
        cell.Setup(rewards[i]);
        cell.OnClicked([this, tells, reward = rewards[i]] {
            if (!tells()) return;
            this->screens.services.analytics.ClickedTournamentReward(tournament.get(), reward, "TournamentEventPopup");
        });
    }
}

UITournamentNoticeViewController::UITournamentNoticeViewController(UITournamentNoticeView& view,
                                                                   UIViewControllerFactory& screens,
                                                                   const TournamentNoticeRequest& request)
    : UITournamentNoticeViewController(view, screens, request.tournament, request.goThere, false) {
    if (!tournament) return;
    Subscribe(view.Updated, [this] { Update(); });
    view.costs->Object().SetActive(league.has_value());
    if (league) view.costs->SetText(league->Costs(screens.services.texts));
    Update();
}

UITournamentNoticeViewController::UITournamentNoticeViewController(UITournamentNoticeView& view,
                                                                   UIViewControllerFactory& screens,
                                                                   const TournamentLockNoticeRequest&)
    : UITournamentNoticeViewController(view, screens, screens.services.caches.TournamentCache.NextTournament(), {},
                                       true) {
    const auto& configs = screens.services.configs;
    const auto tour = configs.TourConfig.GetTourById(configs.EventsConfig.MinTournamentTourId);
    view.sentence->SetText(
        screens.Say("tournaments_locked", {std::to_string(tour.MinTrophies), std::to_string(tour.TourNumber)}));
}

UITournamentNoticeViewController::UITournamentNoticeViewController(UITournamentNoticeView& view,
                                                                   UIViewControllerFactory& screens,
                                                                   const TournamentEventPopupRequest& request)
    : UITournamentNoticeViewController(
          view, screens, screens.services.caches.TournamentCache.NextTournament(),
          Platform::WhileAlive(&request.hub,
                               [&hub = request.hub] { hub.Presenter().GoTournament(ActivityName::TournamentView); }),
          true) {
    view.sentence->SetText(screens.Say("tournaments_event_popup"));
    if (tournament && league) screens.services.analytics.TournamentEventPopupSeen(*tournament, *league);
}

// Updates the countdown. Once registration has opened, also shows the button that leads to the tournament.
void UITournamentNoticeViewController::Update() {
    const bool isAnnounced = screens.services.caches.TournamentCache.ShouldShowTournamentTeaser();
    TView().go->Object().SetActive(!isAnnounced || tournament->TimeToOpenRegistration().value_or(0) < 1);
    TView().sentence->SetText(screens.Say("tournaments_notice", {TournamentTime(*tournament, screens.services.texts)}));
}

namespace {

constexpr const char* EventPopupDisplayed = "TournamentEventPopupDisplayed";

}  // namespace

bool ShouldShowTournamentEvent(const ScreenServices& services) {
    const auto& tours = services.configs.TourConfig;
    return services.caches.PlayerCache.HighestUnlockedTour(tours) >=
               tours.GetTourById(services.configs.EventsConfig.MinTournamentTourId) &&
           services.caches.TournamentCache.HasAvailableTournamentRegistration() &&
           !Metagame::LifetimeEvents(Preferences::Of(services.engine), *services.caches.Account)
                .IsTodayHasSeen(EventPopupDisplayed, Utils::SystemClockUtil());
}

void SetTournamentEventDisplayed(const ScreenServices& services) {
    Metagame::LifetimeEvents(Preferences::Of(services.engine), *services.caches.Account)
        .MarkToday(EventPopupDisplayed, Utils::SystemClockUtil());
}

}  // namespace Marrowvale

#include "screens/events/tournaments/UITournamentSignUpViewController.h"

#include "core/util/NumberText.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "screens/events/tournaments/TournamentRefusal.h"
#include "screens/events/tournaments/TournamentTime.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/shop/wallet/Payments.h"

namespace Marrowvale {

using Metagame::TournamentState;
using Platform::WhileAlive;

UITournamentSignUpViewController::UITournamentSignUpViewController(UITournamentSignUpView& view,
                                                                   UIViewControllerFactory& screens,
                                                                   const TournamentSignUpRequest& request)
    : ViewControllerImplementation(view),
      screens(screens),
      hub(request.hub),
      events(screens.services.clients.CreateEventsClient()),
      tournament(screens.services.caches.TournamentCache.NextTournament()) {
    Subscribe(view.back->onClick, [this] { Back(); });
    if (!tournament) return;
    const ScreenServices& services = screens.services;
    view.ground->Show(*tournament);
    view.tournamentName->SetText(tournament->Name(services.texts));
    view.leagues->SetLeagues(tournament->Leagues, services.texts,
                             [this](const League& league) { return CanEnroll(league); });
    Subscribe(view.leagues->Selected, [this](const League& league) {
        this->screens.services.analytics.ClickedTournamentLeague(*tournament, league, CanEnroll(league));
        SelectLeague(league);
    });
    view.prizes->cellClicked = [this](const auto& reward) {
        this->screens.services.analytics.ClickedTournamentReward(tournament.get(), reward, "Tournament Signup");
    };
    Subscribe(view.signUp->onClick, [this] { RequestSignUp(); });
    Subscribe(view.rules->onClick, [this] {
        this->screens.services.analytics.ClickedTournamentRules(*tournament);
        PresentViewController(this->screens.Create(TournamentRulesRequest{tournament}));
    });
    Subscribe(view.Updated, [this] { Update(); });
    const auto& ownLeague = services.configs.EventsConfig.GetLeagueInfoBySubleague(services.caches.LeagueCache.Type());
    if (const auto suggested = tournament->GetSuggestedLeague(ownLeague.LeagueType)) SelectLeague(*suggested);
    Update();
}

void UITournamentSignUpViewController::Present() {
    const auto see = [this] {
        if (tournament) screens.services.caches.TournamentCache.SeenTournament(*tournament);
    };
    TView().transition->Play(0.0, WhileAlive(this, see));
}

bool UITournamentSignUpViewController::CanEnroll(const League& league) const {
    const ScreenServices& services = screens.services;
    return services.configs.EventsConfig.CanEnrollToLeague(league.Type, services.caches.LeagueCache.Type());
}

void UITournamentSignUpViewController::SelectLeague(const League& league) {
    if (selected && selected->Type == league.Type) return;
    selected = league;
    TView().leagues->Select(league.Type);
    const std::string name = league.Name(screens.services.texts);
    TView().leaguePrizes->SetText(screens.Say("tournaments_league_prizes", {name}));
    TView().capLevel->SetText(screens.Say(
        "tournaments_level_cap", {std::to_string(screens.services.configs.EventsConfig.GetCapLevel(league.Type))}));
    TView().signUpCost->SetText(Utils::FormatNumber(static_cast<double>(league.EntryCost), {0, 0, true}));
    TView().prizes->SetRewards(league.GetRewards());
}

void UITournamentSignUpViewController::Update() {
    const ScreenServices& services = screens.services;
    // Close this screen when its tournament has been replaced by the next tournament.
    const auto next = services.caches.TournamentCache.NextTournament();
    if (next && next->Id != tournament->Id && !PresentedViewController()) return Close();
    const TournamentState state = tournament->State();
    const bool isOpen = state == TournamentState::OpenForRegistration && selected;
    const bool canEnter = isOpen && CanEnroll(*selected);
    TView().time->SetText(TournamentTime(*tournament, services.texts));
    TView().steps->Show(*tournament);
    TView().signUp->Object().SetActive(canEnter);
    TView().signUp->SetInteractable(!isWaiting);
    TView().hint->Object().SetActive(canEnter);
    if (canEnter) {
        const bool isShort = services.caches.PlayerCache.SoftCurrency() < selected->EntryCost;
        TView().hint->SetText(isShort ? screens.Say("tournaments_gems_hint") : selected->Costs(services.texts));
    }
    TView().notice->Object().SetActive(!canEnter);
    if (!canEnter) {
        const bool isClosed = state == TournamentState::ClosedForRegistration || state == TournamentState::Finished;
        TView().notice->SetText(
            isOpen ? screens.Say("tournaments_locked_league", {selected->Name(services.texts)})
                   : screens.Say(isClosed ? "tournaments_registration_closed" : "tournaments_registration_soon"));
    }
    if (const auto place = TView().leagues->SelectedOffset())
        TView().pointer->SetAnchoredPosition({*place, TView().pointer->AnchoredPosition().y});
}

void UITournamentSignUpViewController::RequestSignUp() {
    if (isWaiting || !selected || tournament->State() != TournamentState::OpenForRegistration) return;
    PayWithCoins(screens, *this, hub.Wallet(),
                 {.cost = selected->EntryCost,
                  .location = "TournamentSignUp",
                  .pay =
                      [this] {
                          screens.services.analytics.ClickedEnterTournament(*tournament, *selected);
                          SignUp(false);
                      },
                  .payWithGems = WhileAlive(this, [this](const auto&) { SignUp(true); }),
                  .gemsReason = "TournamentSignUp",
                  .onNotPaid = WhileAlive(this, [this](const std::string& why, const auto&) {
                      if (why == NotPaid::NotEnoughGems) return;  // no cancellation yet: the player might buy gems
                      const bool hasFailed = why == NotPaid::FailedPurchaseGems;
                      screens.services.analytics.CancelEnterTournament(
                          *tournament, *selected, hasFailed ? "FailedPurchaseGems" : "NotEnoughCurrency");
                  })});
}

void UITournamentSignUpViewController::SignUp(bool useGems) {
    if (std::exchange(isWaiting, true)) return;
    const auto enter = [this](int32_t coins, int32_t gems) {
        screens.services.analytics.EnteredTournament(*tournament, *selected, coins, gems);
        UIMainHubViewController& home = hub;
        Close();
        home.Presenter().GoTournament(ActivityName::TournamentView);
    };
    const auto refused = [this](const std::string& code, const auto&) { NoteTournamentRefusal(screens, code); };
    events->SignUpToTournament(*selected, useGems, WhileAlive(this, enter), WhileAlive(this, refused));
}

}  // namespace Marrowvale

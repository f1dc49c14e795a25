#include "screens/events/tournaments/UITournamentViewController.h"

#include "match/building/MatchServices.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "platform/scene/WhileAlive.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/cards/widgets/CardTexts.h"
#include "screens/events/tournaments/TournamentTime.h"
#include "screens/hub/HubScreens.h"
#include "screens/hub/UIMainHubViewController.h"
#include "stage/ui/Ui.h"

namespace Marrowvale {

using Metagame::PlayerTournamentState;

UITournamentViewController::UITournamentViewController(UITournamentView& view, UIViewControllerFactory& screens,
                                                       const TournamentRequest& about)
    : ViewControllerImplementation(view),
      screens(screens),
      hub(about.hub),
      tournament(screens.services.caches.TournamentCache.SignedTournament()),
      request(screens, about.hub, *this, tournament) {
    Subscribe(view.back->onClick, [this] { Back(); });
    if (!tournament || !tournament->LastBracket()) return;
    const ScreenServices& services = screens.services;
    view.ground->Show(tournament->Tournament);
    view.tournamentName->SetText(tournament->Tournament.Name(services.texts));
    if (tournament->League) {
        view.prizes->SetRewards(tournament->League->GetRewards());
        view.matchFee->SetText(std::to_string(tournament->League->MatchRegistrationFee));
    }
    view.prizes->cellClicked = [this](const auto& reward) {
        this->screens.services.analytics.ClickedTournamentReward(&tournament->Tournament, reward, "Tournament View");
    };
    view.ranking->cellClicked = [this](const auto& entry) { ShowProfile(entry); };
    Subscribe(view.rankingPage->onClick, [this] { ShowPage(true); });
    Subscribe(view.prizesPage->onClick, [this] {
        this->screens.services.analytics.ClickedTournamentPrizes(*tournament);
        ShowPage(false);
    });
    Subscribe(view.rules->onClick, [this] {
        this->screens.services.analytics.ClickedTournamentRules(tournament->Tournament);
        PresentViewController(this->screens.Create(TournamentRulesRequest{
            std::shared_ptr<const Metagame::TournamentInfo>(tournament, &tournament->Tournament)}));
    });
    Subscribe(view.play->onClick,
              [this] { tournament->LastBracket()->PlayedAllMatches() ? request.TryAgain() : request.Play(); });
    Subscribe(view.deck->onClick, [this] { ShowDeckSelector(); });
    Subscribe(view.Updated, [this] {
        TakeLatest();
        Update();
    });
    ShowPage(true);
}

void UITournamentViewController::Present() {
    if (!tournament || !tournament->LastBracket()) return;
    const ScreenServices& services = screens.services;
    observations.clear();
    observations.push_back(
        services.caches.PlayerInventoryCache.AddCacheObserverCallback([this](const auto&) { ShowDeck(); }));
    observations.push_back(services.caches.PlayerCache.AddCacheObserverCallback([this](const auto&) { ShowPlayer(); }));
    FollowBracket();
    TView().ranking->JumpToPlayer(false);
    ClimbIfDue();
    TView().transition->Play();
}

void UITournamentViewController::Dismiss() {
    bracketUpdates.End();
    observations.clear();
}

void UITournamentViewController::FollowBracket() {
    bracketUpdates = tournament->LastBracket()->Updated.Add([this] {
        LoadBracket();
        ClimbIfDue();
    });
    LoadBracket();
}

void UITournamentViewController::ShowPage(bool isRanking) {
    auto& views = Platform::Ui::Of(GetEngine()).views;
    views.Repaint(TView().rankingPage->Object(), isRanking ? "Page.open" : "Page");
    views.Repaint(TView().prizesPage->Object(), isRanking ? "Page" : "Page.open");
    TView().ranking->Object().SetActive(isRanking);
    TView().prizes->Object().SetActive(!isRanking);
}

void UITournamentViewController::LoadBracket() {
    const ScreenServices& services = screens.services;
    const Metagame::TournamentBracketInfo& bracket = *tournament->LastBracket();
    TView().leagueName->SetText(tournament->GetTitle(bracket.Round.RoundType(), services.texts) + " · " +
                                screens.Say("tournaments_level_cap", {std::to_string(CapLevel())}));
    TView().ranking->SetRanking(UITournamentRanking(bracket));
    ShowPlayer();
    const auto [match, last] = bracket.Match();
    const bool hasPlayedAll = bracket.PlayedAllMatches();
    TView().playLabel->SetText(screens.Say(hasPlayedAll ? "tournaments_try_again" : "button_play"));
    TView().match->SetText(hasPlayedAll
                               ? screens.Say("tournaments_try_again_hint")
                               : screens.Say("tournaments_game", {std::to_string(match), std::to_string(last)}));
    Update();
}

void UITournamentViewController::TakeLatest() {
    const auto& cache = screens.services.caches.TournamentCache;
    const auto latest = cache.SignedTournament();
    if (latest == tournament) return;
    // Close this screen if the hub has a round's result to show, or if the tournament no longer exists.
    const bool isGone = !latest || latest->Id() != tournament->Id();
    if (isGone || cache.HasPendingTransition()) {
        if (!IsPresenting()) Close();
        return;
    }
    if (!latest->LastBracket()) return;
    tournament = latest;
    FollowBracket();
}

int32_t UITournamentViewController::CapLevel() const {
    const auto& league = tournament->League;
    return league ? screens.services.configs.EventsConfig.GetCapLevel(league->Type) : 0;
}

void UITournamentViewController::Update() {
    const auto textOf = [&](PlayerTournamentState state) -> const char* {
        switch (state) {
            case PlayerTournamentState::WaitingToStart: return "tournaments_waiting_to_start";
            case PlayerTournamentState::WaitingResults: return "tournaments_waiting_results";
            case PlayerTournamentState::Disqualified: return "tournaments_disqualified";
            default: return "tournaments_finished";
        }
    };
    const bool isActive = tournament->LastBracket()->Round.Active();
    TView().time->SetText(TournamentTime(*tournament, screens.services.texts));
    TView().steps->Show(tournament->Tournament);
    // Players who play early are usually among the first, and lose many places before the round ends.
    TView().rankingLabel->SetText(screens.Say(isActive ? "tournaments_ranking_so_far" : "tournaments_ranking"));
    TView().loading->SetActive(tournament->IsDirty);
    TView().playPanel->SetActive(isActive);
    TView().statePanel->SetActive(!isActive);
    if (!isActive) TView().state->SetText(screens.Say(textOf(tournament->State())));
}

void UITournamentViewController::ShowPlayer() {
    const auto& player = screens.services.caches.PlayerCache;
    TView().ranking->ShowPlayerAs(player.Name(), player.RegionId(), player.AvatarName());
}

void UITournamentViewController::ShowDeck() {
    using Items = Metagame::ItemAssetsManager;
    const Metagame::Deck& deck = screens.services.caches.PlayerInventoryCache.ActiveDeck();
    const auto& items = Items::Of(GetEngine());
    TView().deckCharacter->SetSprite(
        items.GetCharacterSprite(items.GetVisualItemAssets(deck), Items::CharacterPose::Face));
    TView().deckName->SetText(Platform::RichText::Escape(ActiveDeckName(screens.services)));
    TView().deckPower->SetText(std::to_string(deck.Cap(CapLevel()).GetDeckPower(screens.services.attributes)));
}

// Animates the player's climb in the ranking if their rank has improved. Each improvement is only shown once.
void UITournamentViewController::ClimbIfDue() {
    Metagame::TournamentBracketInfo& bracket = *tournament->LastBracket();
    const int32_t previous = bracket.PreviousPlayerPosition, now = bracket.CurrentPlayerPosition;
    const bool isEnabled = screens.services.match.configuration.RemoteConfiguration().EnableTournamentRankUpAnimation;
    if (!isEnabled || now <= 0 || previous <= now) return;
    TView().ranking->Climb(previous);
    bracket.UpdatePlayerPosition();
}

void UITournamentViewController::ShowProfile(const Metagame::TournamentPlayerEntry& entry) {
    screens.services.analytics.ClickedTournamentPlayer(*tournament, entry);
    PresentViewController(screens.Create(TournamentProfileRequest{hub, entry.Id}));
}

void UITournamentViewController::ShowDeckSelector() {
    const auto goToTeam = [this] {
        UIMainHubViewController& home = hub;
        Close();
        home.GoTo(HubTab::LineUp);
    };
    PresentViewController(screens.Create(TournamentDeckRequest{CapLevel(), Platform::WhileAlive(this, goToTeam)}));
}

}  // namespace Marrowvale

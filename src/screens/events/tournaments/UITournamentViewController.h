#pragma once

#include "screens/events/EventScreens.h"
#include "screens/events/tournaments/TournamentMatchRequest.h"
#include "screens/events/tournaments/UITournamentGroundView.h"
#include "screens/events/tournaments/UITournamentPrizeScrollView.h"
#include "screens/events/tournaments/UITournamentRankingScrollView.h"
#include "screens/events/tournaments/UITournamentTimelineView.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class UITournamentView final : public UI::CanvasView {
public:
    using Text = Platform::Ref<Platform::Text>;
    using Button = Platform::Ref<Platform::Button>;

    Platform::Ref<UITournamentGroundView> ground;
    Text time, tournamentName, leagueName;
    Platform::Ref<UITournamentTimelineView> steps;
    Button rankingPage, prizesPage, back, rules;
    Text rankingLabel;
    Platform::Ref<UITournamentRankingScrollView> ranking;
    Platform::Ref<UITournamentPrizeScrollView> prizes;
    Platform::Ref<Platform::SceneObject> loading;
    Platform::Ref<Platform::SceneObject> playPanel;  // shown while the player can play
    Button play, deck;
    Text playLabel, match, matchFee, deckName, deckPower;
    Platform::Ref<Platform::Picture> deckCharacter;
    Platform::Ref<Platform::SceneObject> statePanel;  // shown instead of playPanel; says what the player is waiting for
    Text state;
    Platform::Ref<UIFxActionPlayer> transition;

    Platform::Event<> Updated;  // raised every frame
    void OnFrame() override { Updated(); }

    FIELDS_AFTER(CanvasView, ground, time, tournamentName, leagueName, steps, rankingPage, rankingLabel, prizesPage,
                 back, rules, ranking, prizes, loading, playPanel, play, deck, playLabel, match, matchFee, deckName,
                 deckPower, deckCharacter, statePanel, state, transition)
};

// The screen with the tournament that the player has signed up for. It shows their rank in the bracket and the prizes,
// and has the button that starts a match.
class UITournamentViewController final : public UI::ViewControllerImplementation<UITournamentView> {
public:
    UITournamentViewController(UITournamentView& view, UIViewControllerFactory& screens,
                               const TournamentRequest& request);

    void Present() override;
    void Dismiss() override;
    void Back() override { Close(); }

private:
    void ShowPage(bool isRanking);
    void LoadBracket();
    // Replaces `tournament` with the cache's current object, because the cache creates a new one whenever the account
    // is reloaded.
    void TakeLatest();
    void FollowBracket();
    int32_t CapLevel() const;
    void Update();
    void ShowPlayer();
    void ShowDeck();
    void ClimbIfDue();
    void ShowProfile(const Metagame::TournamentPlayerEntry& entry);
    void ShowDeckSelector();

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    std::shared_ptr<Metagame::PlayerTournamentInfo> tournament;
    TournamentMatchRequest request;
    Platform::Subscription bracketUpdates;
    std::vector<Platform::Subscription> observations;
};

}  // namespace Marrowvale

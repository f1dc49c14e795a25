#pragma once

#include "screens/UIViewControllerFactory.h"
#include "screens/events/tournaments/UITournamentPrizeScrollView.h"
#include "screens/events/tournaments/UITournamentRankingScrollView.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class UIMainHubViewController;

class UITournamentRoundEndView final : public UI::CanvasView {
public:
    using Text = Platform::Ref<Platform::Text>;
    using Part = Platform::Ref<Platform::SceneObject>;

    Text tournamentName, rank, wonWord, lostWord, sentence, continueLabel;
    Platform::Ref<Platform::Picture> figure, seal;
    Platform::Ref<UITournamentRankingScrollView> ranking;
    Platform::Ref<Platform::Button> next;
    Part happy, sad, wreath, confetti;
    Part reward;
    Platform::Ref<UITournamentPrizeCellItem> coins, gems;

    FIELDS_AFTER(CanvasView, tournamentName, rank, wonWord, lostWord, sentence, continueLabel, figure, seal, ranking,
                 next, happy, sad, wreath, confetti, reward, coins, gems)
};

// Returns the prize for the player's place in their last round. Returns nothing if that place has no prize, or if the
// player hasn't played a match.
std::optional<Metagame::TournamentRewardInfo> TournamentRewardOf(const Metagame::PlayerTournamentInfo& tournament);

// The screen that shows how a round of a tournament has ended for the player.
class UITournamentRoundEndViewController final : public UI::ViewControllerImplementation<UITournamentRoundEndView> {
public:
    // Qualified means that the player has reached the final, and NextRound that they have reached another qualification
    // round.
    enum class State { NextRound, Qualified, Disqualified, Final };

    // `bracket` must be one of the tournament's brackets.
    UITournamentRoundEndViewController(UITournamentRoundEndView& view, UIViewControllerFactory& screens,
                                       UIMainHubViewController& hub, const Metagame::PlayerTournamentInfo& tournament,
                                       const Metagame::TournamentBracketInfo& bracket, State state);

    void Present() override { TView().ranking->FitAroundPlayer(); }
    void Back() override { Continued(); }

    Platform::Event<> Continued;

private:
    void ShowWords(UIViewControllerFactory& screens, const Metagame::TournamentBracketInfo& bracket, State state);
};

}  // namespace Marrowvale

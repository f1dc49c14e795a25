#pragma once

#include "court/hud/bullseye/BullseyePanels.h"
#include "metagame/clients/events/EventsClient.h"
#include "model/MetagamePrize.h"
#include "model/events/Bullseye.h"
#include "platform/data/Fields.h"
#include "screens/events/bullseye/BullseyeGames.h"
#include "screens/shop/wallet/UIWalletViewController.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/layout/GridLayout.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"
#include "ui/views/RegularView.h"

namespace Platform {
class ViewTemplate;
}

namespace Marrowvale {

struct BullseyePrize;

// A goal on the score bar: a score that earns a prize.
class UIBullseyeInGamePopupGoal final : public UI::RegularView {
public:
    float Delay = 0.0f;  // seconds between the animations of neighbouring goals

    void Setup(float leftPosition, const Metagame::BullseyeRewards& reward,
               std::shared_ptr<const Platform::Sprite> prize, const std::string& gradeName);
    // Ticks the goal if the player already has its prize, or if the score has passed it and the game has won its prize.
    // Other goals that the score has passed stay without a tick, because a game wins only one prize.
    void SetPassed(bool passed) { reachedGoal->SetActive(hasReceived || (hasWon && passed)); }
    void PlayAnimation(int offset) { transitionEnter->Play(Delay * static_cast<float>(offset)); }
    // Highlights the prize that the player has just won.
    void PlayGetPrizeAnimation();

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("delay", self.Delay);
        visit("points", self.points);
        visit("grade", self.grade);
        visit("bag", self.bag);
        visit("glow", self.glow);
        visit("reachedGoal", self.reachedGoal);
        visit("transitionEnter", self.transitionEnter);
    }

private:
    Platform::Ref<Platform::Text> points, grade;
    Platform::Ref<Platform::Picture> bag;
    Platform::Ref<Platform::SceneObject> glow, reachedGoal;
    bool hasReceived = false, hasWon = false;
    Platform::Ref<UIFxActionPlayer> transitionEnter;
};

class UIBullseyeInGamePopupView final : public UI::CanvasView {
public:
    using Text = Platform::Ref<Platform::Text>;
    using Button = Platform::Ref<Platform::Button>;

    Text claimLabel, tryAgainLabel, leaveLabel, word, prizeCount;
    Button claimButton, tryAgainButton, leaveButton, closeButton;
    std::function<void()> onCountIncrement, onCountCompletion;

    void Open(int32_t score, int32_t prize, int32_t ticketsLeft, const std::vector<Metagame::BullseyeRewards>& rewards);
    // Shows what the game has won, with the first prize as the largest.
    void ShowWon(const std::vector<BullseyePrize>& prizes);
    void OnFrame() override;

    FIELDS_AFTER(CanvasView, scoreLabel, goalBar, goalBarFill, goalModel, goalCanClaim, prizeFrame, goalLevel,
                 goalLevelLabel, goalNotReach, confetti, morePrizes, otherPrize, word, prizeCount, claimLabel,
                 tryAgainLabel, leaveLabel, claimButton, tryAgainButton, leaveButton, closeButton, transitionEnter)

private:
    void ShowGoals(int32_t prize, const std::vector<Metagame::BullseyeRewards>& rewards);
    void StartScoreAnimation();
    // Shows the current score, and fills the bar up to it.
    void ShowScore();

    Text scoreLabel, goalLevelLabel;
    Platform::Ref<Platform::RectTransform> goalBar, goalBarFill;
    const Platform::ViewTemplate *goalModel = nullptr, *otherPrize = nullptr;
    Platform::Ref<Platform::Picture> goalCanClaim;
    Platform::Ref<Platform::SceneObject> prizeFrame, goalNotReach, goalLevel, confetti;
    Platform::Ref<Platform::GridLayout> morePrizes;
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    std::vector<Platform::Ref<UIBullseyeInGamePopupGoal>> goals;
    std::vector<int32_t> goalScores;

    int32_t currentScore = 0, finalScore = 0;
    float currentTime = 0.0f;
    bool isAnimatingScore = false;
};

// Returns the grade for a score: D if the score is high enough for the first prize, C for the second one, then B, A,
// and S for the fifth. Returns an empty string if the score earns no prize.
std::string BullseyeGrade(int32_t score, const std::vector<Metagame::BullseyeRewards>& rewards);
// Returns how far a score fills the goal bar, from 0 to 1. The goals are evenly spaced on the bar, even if their scores
// aren't.
float GoalBarProgress(int32_t score, const std::vector<int32_t>& goals);

// The panel after a Bullseye match, with the score and the prize. Players who haven't won a prize can try again here,
// but only with a bought or won ticket, and not with a free one.
class UIBullseyeInGamePopupViewController final : public UI::ViewControllerImplementation<UIBullseyeInGamePopupView>,
                                                  public IBullseyeResult {
public:
    // `games` must outlive this object.
    UIBullseyeInGamePopupViewController(UIBullseyeInGamePopupView& view, UIViewControllerFactory& screens,
                                        BullseyeGames& games, std::function<void()> exit);
    ~UIBullseyeInGamePopupViewController() override;

    void ShowView(int32_t score, int32_t prize, const std::string& matchId) override;
    void ResetCallback(std::function<void()> callback) override { reset = std::move(callback); }
    void HideView();
    // If there is a prize, collects it before leaving. If the back-end has already refused the prize, leaves without
    // it.
    void Back() override { prize < 0 || wasRefused ? Leave() : Collect(); }

private:
    void Collect();
    void ClaimReward();
    void CollectPrize(const Metagame::MetagamePrize& won);
    void TryAgain();
    void Leave();

    UIViewControllerFactory& screens;
    const ScreenServices& services;
    BullseyeGames& games;
    const std::function<void()> exit;
    const std::unique_ptr<Metagame::EventsClient> events;
    const Platform::Ref<UIWalletViewController> wallet;
    std::function<void()> reset;
    int32_t prize = -1;
    bool isProcessing = false, wasRefused = false, hasLeft = false;
    std::optional<Metagame::MetagamePrize> won;  // set once the back-end has granted the prize
    bool wantsIt = false;
};

}  // namespace Marrowvale

#pragma once

#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/RegularView.h"

// A prize in a target game: the score that earns it, and its picture.
struct UIBullseyeHUDRewardInfo {
    int32_t Score = 0;
    std::shared_ptr<const Platform::Sprite> Sprite;
};

// The HUD of a target game: the score, the next prize, the balls left, and messages between the rounds.
class UIBullseyeHUDView final : public Marrowvale::UI::RegularView {
public:
    std::function<void()> startImmediately;

    void Setup(int32_t ballsLeft, std::vector<UIBullseyeHUDRewardInfo> rewards);
    void SetScore(int32_t score);
    void SetBallsLeft(int32_t ballsLeft);

    // Shows a notice that everyone plays with the same stats. GameplayStarted() hides the notice.
    void IntroStarted();
    void GameplayStarted();

    // Briefly shows a message that announces a round, such as "Round 2". The last character of `message` must be the
    // round's number.
    void DisplayMessage(const std::string& message);
    // Like DisplayMessage(), but the message stays visible.
    void DisplayEnding(const std::string& message);
    bool IsDisplayingMessage() const { return gameMessage->IsActive(); }

    void OnClickContinue() {
        if (startImmediately) startImmediately();
    }

    void OnCreated() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("nextPrize", self.nextPrize);
        visit("ballsLeft", self.ballsLeftLabel);
        visit("score", self.scoreLabel);
        visit("round", self.roundLabel);
        visit("message", self.messageLabel);
        visit("scoreToNextPrize", self.scoreToNextPrize);
        visit("prize", self.prizePicture);
        visit("gameMessage", self.gameMessage);
        visit("lockedStats", self.lockedStats);
        visit("ground", self.background);
        visit("continue", self.continueButton);
        visit("later", self.hideUntilStart);
        visit("animMessage", self.animMessage);
        visit("animLockedStats", self.animLockedStats);
    }

private:
    void ShowMessage(const std::string& message);

    Platform::Ref<Platform::Text> ballsLeftLabel, scoreLabel, roundLabel, messageLabel, scoreToNextPrize;
    Platform::Ref<Platform::Picture> prizePicture;
    Platform::Ref<Platform::SceneObject> nextPrize, gameMessage, lockedStats, background;
    Platform::Ref<Platform::Button> continueButton;
    std::vector<Platform::Ref<Platform::SceneObject>> hideUntilStart;
    Platform::Ref<UIFxActionPlayer> animMessage, animLockedStats;

    std::vector<UIBullseyeHUDRewardInfo> rewardInfos;
    Platform::Subscription click;
};

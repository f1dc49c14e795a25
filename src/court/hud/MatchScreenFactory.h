#pragma once

#include "court/hud/UIGameplayViewController.h"
#include "court/hud/scores/UIGameplayScoreChangeView.h"
#include "court/hud/scores/UIGameplayScoresView.h"

namespace Gameplay {
class LagIconView;
}
class UIBadConnectionPopupView;
class UICountdownTimerView;
class UIDebugHUDView;
class UIGameplayBasicView;
class UIGameplayEmojiPanelViewController;
class UIGameplayShortLivedMessageViewController;
class UIOfficialReviewCameraView;
class UIRefereeMessageView;
class UIStringSkillIndicatorView;
class UIStrokeTypeIndicatorView;
class UITutorialGameplayIntroductionViewController;

// Makes the screens of a match, and the small views that stand over its court. Those around the matches come from a
// factory of their own. All that is lent outlives them.
class MatchScreenFactory {
public:
    // Without hosting nobody plays.
    MatchScreenFactory(Platform::Engine& engine, Analytics::IAppAnalytics& analytics, Gameplay::Hosting* hosting);

    // With a scoreboard, and the bars over the heads of the players, which face the camera.
    UIGameplayViewController& CreateGameplayViewController(Platform::Camera& gameCamera);
    // For the first match of a new player: its scoreboard stays hidden.
    UIGameplayViewController& CreateShortMatchGameplayViewController();
    UIGameplayScoreChangeView& CreateGameplayScoreChangeView();
    UIGameplayShortLivedMessageViewController& CreateGameplayShortLivedMessageViewController();
    UIGameplayEmojiPanelViewController& CreateGameplayEmojiPanelViewController();
    UIRefereeMessageView& CreateRefereeMessageView();
    UIOfficialReviewCameraView& CreateReviewCameraView();
    UIStrokeTypeIndicatorView& CreateStrokeTypeIndicatorView();
    UIStringSkillIndicatorView& CreateStringSkillIndicatorView();
    UICountdownTimerView& CreateCountdownTimerView();
    // On the scoreboard, if there is one.
    Gameplay::LagIconView& CreateLagIconView(bool isLocalPlayer);
    UIBadConnectionPopupView& CreateBadConnectionPopupView();
    UIGameplayBasicView& CreateGameplayBasicView();
    UIDebugHUDView& CreateDebugHUDView();
    UITutorialGameplayIntroductionViewController& CreateTutorialGameplayIntroductionViewController(
        const UIGameplayPlayerData& home, const UIGameplayPlayerData& visitor, UIBlurCamera* courtBlur,
        float intermissionDuration);
    UIEmojiBubble& CreateEmojiBubble();
    UISpeechBubble& CreateSpeechBubble();
    UISpeechBubble& CreateCoachSpeechBubble();

private:
    UIGameplayViewController& CreateScreen(Platform::Camera* gameCamera);
    UIGameplayScoresView& AddScoresView(UIGameplayViewController& screen, bool isEnabled);

    Platform::Engine& engine;
    Analytics::IAppAnalytics& analytics;
    Gameplay::Hosting* const hosting;
    Platform::Ref<UIGameplayScoresView> scoresView;  // of the last whole match
};

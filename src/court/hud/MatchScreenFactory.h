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

// Creates the screens of a match and the small views over its court. The screens before and after a match have a
// factory of their own. Everything passed to the constructor must outlive the screens.
class MatchScreenFactory {
public:
    // hosting is the match's auto-play, or null if nobody plays on this device, as in a replay.
    MatchScreenFactory(Platform::Engine& engine, Analytics::IAppAnalytics& analytics, Gameplay::Hosting* hosting);

    // Includes a scoreboard, and stamina bars over the players' heads that always face the camera.
    UIGameplayViewController& CreateGameplayViewController(Platform::Camera& gameCamera);
    // Creates the screen for a new player's first match, where the scoreboard stays hidden.
    UIGameplayViewController& CreateShortMatchGameplayViewController();
    UIGameplayScoreChangeView& CreateGameplayScoreChangeView();
    UIGameplayShortLivedMessageViewController& CreateGameplayShortLivedMessageViewController();
    UIGameplayEmojiPanelViewController& CreateGameplayEmojiPanelViewController();
    UIRefereeMessageView& CreateRefereeMessageView();
    UIOfficialReviewCameraView& CreateReviewCameraView();
    UIStrokeTypeIndicatorView& CreateStrokeTypeIndicatorView();
    UIStringSkillIndicatorView& CreateStringSkillIndicatorView();
    UICountdownTimerView& CreateCountdownTimerView();
    // Puts the icon on the scoreboard, if there is one.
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
    Platform::Ref<UIGameplayScoresView> scoresView;  // null in a new player's first match
};

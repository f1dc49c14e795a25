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

// Creates the HUD of a match and the views on it, such as speech bubbles. Screens that appear before or after a match
// are created by a different factory.
//
// Everything that is passed to the constructor must outlive the screens.
class MatchScreenFactory {
public:
    // `hosting` controls the match's auto-play. It is null if nobody plays on this device, for example in a replay.
    MatchScreenFactory(Platform::Engine& engine, Analytics::IAppAnalytics& analytics, Gameplay::Hosting* hosting);

    // Creates the usual screen of a match, with a scoreboard. Also creates a stamina bar above each player's head.
    // These bars always face the camera.
    UIGameplayViewController& CreateGameplayViewController(Platform::Camera& gameCamera);
    // Creates the screen for a new player's first match. Its scoreboard stays hidden.
    UIGameplayViewController& CreateShortMatchGameplayViewController();
    UIGameplayScoreChangeView& CreateGameplayScoreChangeView();
    UIGameplayShortLivedMessageViewController& CreateGameplayShortLivedMessageViewController();
    UIGameplayEmojiPanelViewController& CreateGameplayEmojiPanelViewController();
    UIRefereeMessageView& CreateRefereeMessageView();
    UIOfficialReviewCameraView& CreateReviewCameraView();
    UIStrokeTypeIndicatorView& CreateStrokeTypeIndicatorView();
    UIStringSkillIndicatorView& CreateStringSkillIndicatorView();
    UICountdownTimerView& CreateCountdownTimerView();
    // Creates the icon that warns of a player's bad connection. If there is a scoreboard, the icon is placed on it.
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

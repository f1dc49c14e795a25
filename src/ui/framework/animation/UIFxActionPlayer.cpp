/*
 * Runs a list of actions on one clock. Start resets them and sets the clock to minus the delay;
 * OnLateFrame then prepares each action whose delay has been reached, steps it and moves the clock
 * on, until none is Idle or Playing.
 */
#include "ui/framework/animation/UIFxActionPlayer.h"

#include <algorithm>

#include "core/logging/ExceptionReports.h"
#include "platform/loop/Engine.h"

using ActionState = UIFxAction::ActionState;

void UIFxActionPlayer::Play(double delay, std::function<void()> onComplete) {
    Start(false, delay, std::move(onComplete));
}

void UIFxActionPlayer::PlayReverse(double delay, std::function<void()> onComplete) {
    Start(true, delay, std::move(onComplete));
}

void UIFxActionPlayer::Start(bool backwards, double delay, std::function<void()> onComplete) {
    try {
        // All resets come before the new effects are made below: an effect notes its element's
        // look when made, and actions may share an element. An exception ends the remaining
        // resets, but not the play.
        for (UIFxAction& action : actions) action.Reset();
    } catch (const std::exception& error) {
        Marrowvale::LogException(error, "FxActionPlayer.ResetPlayer");
    }
    onCompleteCallback = std::move(onComplete);
    playing = true;
    timeScale = backwards ? 2.0 : 1.0;
    elapsedTime = -std::max(delay, 0.0);
    for (UIFxAction& action : actions) action.SetInitialState(backwards);
}

void UIFxActionPlayer::Complete() {
    for (UIFxAction& action : actions) action.CompleteAction();
    // Ends a start delay that is still running, because a list with only Uninitialized actions, or
    // none, is done from 0 on.
    elapsedTime = std::max(elapsedTime, 0.0);
}

double UIFxActionPlayer::GetDuration() const {
    double duration = 0.0;
    // The latest end counts, not the sum: 0 + 1 and 0.5 + 0.8 give 1.3.
    for (const UIFxAction& action : actions) duration = std::max(duration, action.delay + action.duration);
    return duration;
}

void UIFxActionPlayer::SetActionObjectsEnabled(bool active) {
    for (const UIFxAction& action : actions) {
        if (action.boundTransform) action.boundTransform->SetActive(active);
    }
}

void UIFxActionPlayer::OnEnabled() {
    if (autoPlay) Play();
}

// Steps that were added since the play began wait for the next one. Without any other the delay is all there is.
bool UIFxActionPlayer::IsDone() const {
    const auto isIn = [](ActionState state) { return [state](const UIFxAction& action) { return action.State() == state; }; };
    if (std::ranges::all_of(actions, isIn(ActionState::Uninitialized))) return elapsedTime >= 0.0;
    return std::ranges::none_of(actions, isIn(ActionState::Idle)) && std::ranges::none_of(actions, isIn(ActionState::Playing));
}

void UIFxActionPlayer::OnLateFrame() {
    if (!playing) return;
    const double seconds = timeScale * GetEngine().time.deltaTime;
    for (UIFxAction& action : actions) {
        // An action prepared here is also stepped in the same frame, so its first moment shows
        // without a gap.
        if (action.State() == ActionState::Idle && elapsedTime >= action.delay) action.PrepareToPlay();
        if (action.State() == ActionState::Playing) action.Step(seconds);
    }
    elapsedTime += seconds;
    if (!IsDone()) return;
    playing = false;
    // The callback may start another play. Its state is cleared beforehand, so that the new play
    // and its callback are kept.
    if (const auto callback = std::exchange(onCompleteCallback, {})) callback();
}

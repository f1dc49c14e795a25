#include "ui/animation/UIFxActionPlayer.h"

#include <algorithm>

#include "core/logging/ExceptionReports.h"
#include "platform/loop/Engine.h"

using Platform::Ref;
using ActionState = UIFxAction::ActionState;

std::vector<Ref<UIFxAction>> UIFxActionPlayer::FindActions() const {
    std::vector<UIFxAction*> all;
    Object().CollectInChildren(all, true);
    std::vector<Ref<UIFxAction>> own;
    for (UIFxAction* action : all) {
        const auto* player = action->player ? action->player.Get() : action->Object().GetInParents<UIFxActionPlayer>();
        if (player == this) own.push_back(action);
    }
    return own;
}

void UIFxActionPlayer::Play(double delay, std::function<void()> onComplete) {
    Start(false, delay, std::move(onComplete));
}

void UIFxActionPlayer::PlayReverse(double delay, std::function<void()> onComplete) {
    Start(true, delay, std::move(onComplete));
}

void UIFxActionPlayer::Start(bool backwards, double delay, std::function<void()> onComplete) {
    actions = FindActions();
    try {
        for (const auto& action : actions) action->Reset();
    } catch (const std::exception& error) {
        Marrowvale::LogException(error, "FxActionPlayer.ResetPlayer");
    }
    onCompleteCallback = std::move(onComplete);
    playing = true;
    timeScale = backwards ? 2.0 : 1.0;
    elapsedTime = -std::max(delay, 0.0);
    if (blockInput && !inputBlocker) inputBlocker = &UIBackdropInputBlock::Create(GetEngine());
    SetScrollsEnabled(false);
    for (const auto& action : actions) action->SetInitialState(backwards);
}

void UIFxActionPlayer::Complete() {
    for (const auto& action : actions) {
        if (action) action->CompleteAction();
    }
    elapsedTime = std::max(elapsedTime, 0.0);
}

double UIFxActionPlayer::GetDuration() const {
    double duration = 0.0;
    for (const auto& action : FindActions()) duration = std::max<double>(duration, action->delay + action->duration);
    return duration;
}

void UIFxActionPlayer::SetActionObjectsEnabled(bool active) {
    for (const auto& action : FindActions()) action->Object().SetActive(active);
}

void UIFxActionPlayer::OnEnabled() {
    if (autoPlay) Play();
    if (inputBlocker) inputBlocker->Show();
}

void UIFxActionPlayer::OnDisabled() {
    if (inputBlocker) inputBlocker->Hide();
}

// Returns whether all steps are done. If there are no steps, the animation is done as soon as its delay is over.
bool UIFxActionPlayer::IsDone() const {
    return elapsedTime >= 0.0 && std::ranges::none_of(actions, [](const auto& action) {
               return action->State() == ActionState::Idle || action->State() == ActionState::Playing;
           });
}

void UIFxActionPlayer::OnLateFrame() {
    if (!playing) return;
    std::erase(actions, nullptr);
    const double seconds = timeScale * GetEngine().time.deltaTime;
    // Iterate by index instead of by iterator, because an effect's callback might restart this player, which replaces
    // the list.
    for (size_t i = 0; i < actions.size(); ++i) {
        const Ref<UIFxAction> action = actions[i];
        if (action->State() == ActionState::Idle && elapsedTime >= action->delay) action->PrepareToPlay();
        if (action->State() == ActionState::Playing) action->Step(seconds);
    }
    const bool done = IsDone();
    elapsedTime += seconds;
    if (!done) return;
    playing = false;
    RemoveBlocker();
    SetScrollsEnabled(true);
    if (onCompleteCallback) StartRoutine(TellOnceDrawn());
}

// Calls the completion callback only after this frame was drawn. Otherwise, a screen that the callback opens would be
// fully visible for one frame before its opening animation.
Platform::Task<> UIFxActionPlayer::TellOnceDrawn() {
    co_await GetEngine().EndOfFrame();
    if (playing) co_return;  // the animation was restarted meanwhile
    if (const auto callback = std::exchange(onCompleteCallback, {})) callback();
}

void UIFxActionPlayer::SetScrollsEnabled(bool enabled) {
    for (const auto& scroll : blockScrolls) {
        if (scroll) scroll->SetEnabled(enabled);
    }
}

void UIFxActionPlayer::RemoveBlocker() {
    if (inputBlocker) inputBlocker->Destroy();
    inputBlocker = nullptr;
}

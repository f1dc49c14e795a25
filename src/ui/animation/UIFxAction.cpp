#include "ui/animation/UIFxAction.h"

void UIFxAction::SetInitialState(bool backwards) {
    if (effect) effect->ResetState();
    reverted = revert != backwards;
    skipped = backwards && !playOnRevert;
    effect = singleEffect->GetImplementation(
        {GetRect(), moveTowardsOrigin, moveTowardsTarget, reverted, onActionStartWithDelay});
    state = ActionState::Idle;
}

void UIFxAction::PrepareToPlay() {
    elapsedTime = elapsedTimeBetweenLoops = 0.0;
    effect->Prepare();
    state = ActionState::Playing;
}

void UIFxAction::Step(double seconds) {
    if (skipped) {
        effect->Skip();
        state = ActionState::Completed;
        return;
    }
    effect->ExecuteClip(reverted ? duration - elapsedTime : elapsedTime, duration);
    if (elapsedTime >= duration) {
        CompleteAction();
        if (loop) {
            state = ActionState::Idle;
            effect->ResetState();
        }
    }
    if (elapsedTimeBetweenLoops > delayBetweenLoops) elapsedTime += seconds;
    elapsedTimeBetweenLoops += seconds;
}

void UIFxAction::CompleteAction() {
    if (state == ActionState::Playing) effect->Complete();
    state = ActionState::Completed;
}

void UIFxAction::Reset() {
    CompleteAction();
    if (effect) effect->ResetState();
    effect.reset();
    state = ActionState::Uninitialized;
}

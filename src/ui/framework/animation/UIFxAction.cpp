/*
 * Takes one effect from Idle through Playing to Completed, as its caller sets the initial state,
 * prepares it and then steps it.
 */
#include "ui/framework/animation/UIFxAction.h"

void UIFxAction::SetInitialState(bool backwards) {
    if (HasElement()) effect->ResetState();
    effect.reset();
    state = ActionState::Idle;
    // Stays Idle even without an element or effect; Step then completes it at once, so a play
    // never waits for it.
    if (!boundTransform || !singleEffect) return;
    // Two reversals cancel out: a reverted action runs forwards when the whole animation plays
    // backwards.
    reverted = revert != backwards;
    skipped = backwards && !playOnRevert;
    effect = singleEffect->GetImplementation(
        {boundTransform, moveTowardsOrigin, moveTowardsTarget, reverted, onActionStartWithDelay});
}

void UIFxAction::PrepareToPlay() {
    elapsedTime = elapsedTimeBetweenLoops = 0.0;
    if (HasElement()) effect->Prepare();
    state = ActionState::Playing;
}

void UIFxAction::Step(double seconds) {
    if (skipped || !HasElement()) {
        if (HasElement()) effect->Skip();
        state = ActionState::Completed;
        return;
    }
    // With a duration of 2, 0.5 elapsed seconds show the moment 1.5 when reverted.
    effect->ExecuteClip(reverted ? duration - elapsedTime : elapsedTime, duration);
    if (elapsedTime >= duration) {
        CompleteAction();
        if (loop) {
            // Idle again, so the player prepares the next run.
            state = ActionState::Idle;
            effect->ResetState();
        }
    }
    if (elapsedTimeBetweenLoops > delayBetweenLoops) elapsedTime += seconds;
    elapsedTimeBetweenLoops += seconds;
}

void UIFxAction::CompleteAction() {
    if (state == ActionState::Playing && HasElement()) effect->Complete();
    state = ActionState::Completed;
}

void UIFxAction::Reset() {
    CompleteAction();
    state = ActionState::Uninitialized;
    if (HasElement()) effect->ResetState();
    effect.reset();
}

/*
 * Drives the visibility of touch feedback purely through components on game entities. One system
 * marks the feedback as enabled. The other shows enabled feedback when a touch begins, puts a
 * timer on it when the touch ends or a stroke input arrives, and hides it once it carries
 * ECSExpired. These systems only add and remove the timer; they don't count it down.
 */
#include "court/hud/touch/TouchFeedbackSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "flight/FixedStep.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

ECSSwipeEnableVisualSystem::ECSSwipeEnableVisualSystem(GameContext& game)
    : feedback(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSTouchFeedback, GameMatcher::ECSOwner)))) {}

void ECSSwipeEnableVisualSystem::Execute() {
    for (GameEntity* entity : feedback) entity->setECSEnabled(true);
}

ECSTouchFeedbackVisibilitySystem::ECSTouchFeedbackVisibilitySystem(GameContext& game, InputContext& input)
    : savedStrokes(game.GetGroup(GameMatcher::ECSSavedStrokeInput)),
      enabled(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSTouchFeedback, GameMatcher::ECSEnabled))),
      aboutToHide(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSTouchFeedback, GameMatcher::ECSVisible,
                                                   GameMatcher::ECSEnabled, GameMatcher::ECSFixedTimer)
                                    .NoneOf(GameMatcher::ECSPaused))),
      shown(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSTouchFeedback, GameMatcher::ECSVisible)
                              .NoneOf(GameMatcher::ECSFixedTimer, GameMatcher::ECSExpired, GameMatcher::ECSPaused))),
      expired(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSTouchFeedback, GameMatcher::ECSExpired))),
      newTouches(input.GetGroup(InputMatcher::ECSTouchBegan)),
      endedTouches(input.GetGroup(InputMatcher::AnyOf(InputMatcher::ECSTouchEnded, InputMatcher::ECSStrokeInput))) {}

void ECSTouchFeedbackVisibilitySystem::Execute() {
    if (!newTouches.Empty()) {
        for (GameEntity* entity : enabled) entity->setECSVisible(true);
        // A timer left over from the previous swipe would otherwise hide the feedback under the
        // new touch.
        for (GameEntity* entity : aboutToHide) entity->RemoveECSFixedTimer();
    }
    if (!endedTouches.Empty()) {
        // The group leaves out entities that already have a timer, so another ended touch doesn't
        // restart the delay.
        for (GameEntity* entity : shown) entity->AddECSFixedTimer(HideDelay());
    }
    // This comes last, so feedback that has expired ends the step hidden, even if a new touch has
    // just shown it.
    for (GameEntity* entity : expired) entity->setECSVisible(false);
}

int32_t ECSTouchFeedbackVisibilitySystem::HideDelay() const {
    constexpr float Usually = 0.2f, WhileStrokeWaits = 1.5f;
    // With a step of 0.02 seconds, for example, this gives 50 steps per second, so the delay is 10
    // ticks, or 75 ticks while a stroke is saved.
    const auto stepsPerSecond = static_cast<float>(Platform::Mathf::TruncateToInt(1.0f / FixedStep::Seconds()));
    return Platform::Mathf::RoundToInt((savedStrokes.Empty() ? Usually : WhileStrokeWaits) * stepsPerSecond);
}

}  // namespace Gameplay

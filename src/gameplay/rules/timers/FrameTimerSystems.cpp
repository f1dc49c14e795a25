/*
 * Subtracts the frame time from each running ECSTimer and marks its entity as expired once nothing
 * is left. The mark lasts until the cleanup in the next update, so other systems have one frame to
 * react.
 */
#include "gameplay/rules/timers/FrameTimerSystems.h"

#include "ecs/generated/components/core.h"

namespace Gameplay {

ECSTimerCleanupSystem::ECSTimerCleanupSystem(GameContext& game)
    : finished(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSExpired, GameMatcher::ECSDestroyWhenExpired))),
      kept(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSExpired).NoneOf(GameMatcher::ECSDestroyWhenExpired))) {}

void ECSTimerCleanupSystem::Execute() {
    for (GameEntity* entity : finished) entity->Destroy();
    for (GameEntity* entity : kept) entity->setECSExpired(false);
}

ECSTimerSystem::ECSTimerSystem(const Platform::Time& time, GameContext& game)
    : time(time),
      running(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSTimer).NoneOf(GameMatcher::ECSExpired)))) {}

void ECSTimerSystem::Execute() {
    for (GameEntity* entity : running) {
        float& left = entity->eCSTimer().Time;
        left -= time.deltaTime;
        // With 0.01 s left and a frame of 0.016 s, the timer ends at -0.006 s. The overshoot isn't
        // carried over.
        if (!(left <= 0.0f)) continue;
        entity->setECSExpired(true);
        entity->RemoveECSTimer();
    }
}

ECSTimerSystems::ECSTimerSystems(const Platform::Time& time, Contexts& contexts) : Feature("Timer Systems") {
    // Cleaning up after the countdown instead would remove new marks before other systems could
    // see them.
    Add<ECSTimerCleanupSystem>(contexts.game());
    Add<ECSTimerSystem>(time, contexts.game());
}

}  // namespace Gameplay

/*
 * Removes components that must not outlast a step, so that the systems waiting for them don't act
 * on the same event twice. Each system strips one kind of component from the entities that have
 * it.
 */
#include "gameplay/rules/rally/GameStateCleanupSystems.h"

#include "ecs/generated/components/rules.h"

namespace Gameplay {

ECSStartRallyCleanupSystem::ECSStartRallyCleanupSystem(GameStateContext& gameState)
    : startedRallies(Needs(gameState.GetGroup(GameStateMatcher::ECSStartRally))) {}
void ECSStartRallyCleanupSystem::Execute() {
    for (GameStateEntity* entity : startedRallies) entity->RemoveECSStartRally();
}

ECSRetryServeCleanupSystem::ECSRetryServeCleanupSystem(GameStateContext& gameState)
    : retriedServes(Needs(gameState.GetGroup(GameStateMatcher::ECSRetryServe))) {}
void ECSRetryServeCleanupSystem::Execute() {
    for (GameStateEntity* entity : retriedServes) entity->RemoveECSRetryServe();
}

// Groups the two cleanups that have to run before a new serve is requested.
ECSGameStateCleanupSystems::ECSGameStateCleanupSystems(Contexts& contexts) : Feature("Game State Cleanup Systems") {
    Add<ECSStartRallyCleanupSystem>(contexts.gameState());
    Add<ECSRetryServeCleanupSystem>(contexts.gameState());
}

// Not part of the feature above, because ECSServeStateBroadcastSystem still needs ECSThrowMissed
// later in the step.
ECSThrowMissedCleanupSystem::ECSThrowMissedCleanupSystem(GameStateContext& gameState)
    : missedThrows(Needs(gameState.GetGroup(GameStateMatcher::ECSThrowMissed))) {}
void ECSThrowMissedCleanupSystem::Execute() {
    for (GameStateEntity* entity : missedThrows) entity->setECSThrowMissed(false);
}

}  // namespace Gameplay

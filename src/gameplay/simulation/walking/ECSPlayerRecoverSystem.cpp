/*
 * Restarts an unfinished movement with the same target and speed once the player's swing is over.
 * Players who still have a response time are left alone.
 */
#include "gameplay/simulation/walking/ECSPlayerRecoverSystem.h"

#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/movement/StartMovement.h"
#include "gameplay/simulation/walking/Swing.h"

namespace Gameplay {

ECSPlayerRecoverSystem::ECSPlayerRecoverSystem(GameContext& game)
    : players(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPosition, GameMatcher::ECSSpeed,
                                                     GameMatcher::ECSGameplayAttributes, GameMatcher::ECSStroking,
                                                     GameMatcher::ECSClockable)))) {}

void ECSPlayerRecoverSystem::Execute() {
    for (GameEntity* player : players) {
        // The group doesn't require ECSMovement, so it must be checked before the component is
        // read. A player without a movement has nothing to continue.
        if (!IsSwingOver(*player) || player->hasECSResponseTime() || !player->hasECSMovement()) continue;
        const ECSMovementComponent& movement = player->eCSMovement();
        StartMovement(*player, movement.TargetPosition, movement.Speed);
    }
}

}  // namespace Gameplay

/*
 * Adds the scaled length of a step to the elapsed time of each movement. ECSPlayerMovementSystem
 * turns this time into a position and removes the movement after arrival.
 */
#include "gameplay/simulation/movement/ECSPlayerParametricTimeSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/movement.h"

namespace Gameplay {

ECSPlayerParametricTimeSystem::ECSPlayerParametricTimeSystem(GameContext& game)
    : game(game),
      movers(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSMovement, GameMatcher::ECSClockable)))) {}

void ECSPlayerParametricTimeSystem::Execute() {
    const float step = game.eCSTimeScale().scaledFixedDeltaTime();
    for (GameEntity* mover : movers) mover->eCSMovement().ParametricTime += step;
}

}  // namespace Gameplay

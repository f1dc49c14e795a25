#pragma once

#include "ecs/generated/GameContext.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/movement.h"

namespace Gameplay {

// Starts a movement from the player's current position to the target.
inline void StartMovement(GameEntity& player, Platform::Vector3 target, float speed) {
    player.ReplaceECSMovement(
        {.ParametricInitialPosition = player.eCSPosition().Position, .TargetPosition = target, .Speed = speed});
}

}  // namespace Gameplay

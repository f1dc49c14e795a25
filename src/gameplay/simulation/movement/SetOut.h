#pragma once

#include "ecs/generated/GameContext.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/movement.h"

namespace Gameplay {

// The player leaves for the target from where he stands now.
inline void SetOut(GameEntity& player, Platform::Vector3 target, float speed) {
    player.ReplaceECSMovement(
        {.ParametricInitialPosition = player.eCSPosition().Position, .TargetPosition = target, .Speed = speed});
}

}  // namespace Gameplay

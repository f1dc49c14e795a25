#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"

namespace Gameplay {

// Returns true if the player's swing has reached its last tick. Call this only for players who are swinging.
inline bool IsSwingOver(const GameEntity& player) {
    const ECSStrokingComponent& stroking = player.eCSStroking();
    return player.eCSClock().Tick >= stroking.StartTick + stroking.TicksDuration;
}

}  // namespace Gameplay

#pragma once

#include "ecs/generated/components/flight.h"

namespace Gameplay {

// Returns true if the player sees the ball's first bounce in the current frame. This can differ from the simulation,
// because the ball isn't always drawn at its simulated position.
inline bool BouncesInThisFrame(const GameEntity& ball) {
    const ECSWarpedParametricTimeComponent& drawn = ball.eCSWarpedParametricTime();
    const float bounce = ball.eCSFlightState().Trajectory().TimeTillNthBounce(1);
    return drawn.LastFrameParametricTime <= bounce && bounce < drawn.ParametricTime;
}

}  // namespace Gameplay

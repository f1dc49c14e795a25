#pragma once

#include "ecs/generated/components/flight.h"

namespace Gameplay {

// Returns true if the ball bounces for the first time in the current frame, as the player sees it. The ball isn't
// always drawn at its simulated position.
inline bool BouncesInThisFrame(const GameEntity& ball) {
    const ECSWarpedParametricTimeComponent& drawn = ball.eCSWarpedParametricTime();
    const float bounce = ball.eCSFlightState().Trajectory().TimeTillNthBounce(1);
    return drawn.LastFrameParametricTime <= bounce && bounce < drawn.ParametricTime;
}

}  // namespace Gameplay

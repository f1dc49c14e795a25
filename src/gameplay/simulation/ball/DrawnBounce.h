#pragma once

#include "ecs/generated/components/flight.h"

namespace Gameplay {

// Returns true if the ball, as it is drawn, bounces for the first time in this step.
inline bool BouncesNow(const GameEntity& ball) {
    const ECSWarpedParametricTimeComponent& drawn = ball.eCSWarpedParametricTime();
    const float bounce = ball.eCSFlightState().Trajectory().TimeTillNthBounce(1);
    return drawn.LastFrameParametricTime <= bounce && bounce < drawn.ParametricTime;
}

}  // namespace Gameplay

#pragma once

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"

namespace Gameplay {

// A ball on its flight, and the times at which it is drawn there: now and one step later.
class DrawnFlight {
public:
    DrawnFlight(GameEntity& ball, GameContext& game) : ball(ball), time(game.eCSTimeScale()) {}

    // Where the match has it.
    float Now() const { return ball.eCSBall().ParametricTime; }
    float NextStep() const { return Now() + Power() * time.scaledFixedDeltaTime(); }
    // Steps as a part of the flight's time.
    float TimeOfTicks(int32_t ticks) const {
        return static_cast<float>(ticks) * time.unscaledFixedDeltaTime() * Power() * time.Factor;
    }
    float Power() const { return ball.eCSFlightState().Constants.Power; }

    // The warp tells for a time of the match which one is seen.
    template <class Warp>
    void Draw(const Warp& warp) const {
        ECSWarpedParametricTimeComponent& drawn = ball.eCSWarpedParametricTime();
        drawn.LastFrameParametricTime = drawn.ParametricTime;
        drawn.ParametricTime = warp(Now());
        drawn.NextFrameParametricTime = warp(NextStep());
    }

private:
    GameEntity& ball;
    const ECSTimeScaleComponent& time;
};

}  // namespace Gameplay

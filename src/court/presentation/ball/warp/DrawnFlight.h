#pragma once

#include <algorithm>
#include <cmath>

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
    // When the ball comes to where it will be struck, which is up to three steps away from the tick planned for it:
    // in a dive at full length he meets it late.
    float TimeOfContact(const ECSStrokeContactComponent& contact) const {
        constexpr float MostSteps = 3.0f;
        const NewTennisBallTrajectory& flight = ball.eCSFlightState().Trajectory();
        const float time = TimeOfTicks(contact.TicksFromInitialPosition), step = TimeOfTicks(1);
        const float depth = flight.PositionAtTime(time).z;
        const float steps = (contact.StrokePoint.z - depth) / (depth - flight.PositionAtTime(time - step).z);
        return std::abs(steps) <= MostSteps ? time + steps * step : time;
    }
    float Power() const { return ball.eCSFlightState().Constants.Power; }

    // The warp tells for a time of the match which one is seen.
    template <class Warp>
    void Draw(const Warp& warp) const {
        ECSWarpedParametricTimeComponent& drawn = ball.eCSWarpedParametricTime();
        // The opponent's strokes come a step late. Their balls still leave from his strings, and make up for it within
        // two steps, by half a step in each.
        constexpr float ShareOfFirst = 0.75f;
        const float before = drawn.NextFrameParametricTime, steps = Now() / TimeOfTicks(1);
        const bool comesLate = !ball.isECSLocal() && before == 0.0f && steps > 0.5f && steps < 1.5f;
        const bool catchesUp = !ball.isECSLocal() && before > 0.0f && steps < 2.5f;
        drawn.LastFrameParametricTime = drawn.ParametricTime;
        drawn.ParametricTime = comesLate || catchesUp ? std::min(before, warp(Now())) : warp(Now());
        drawn.NextFrameParametricTime = warp(NextStep()) * (comesLate ? ShareOfFirst : 1.0f);
    }

    // Somebody swings at the ball: from where it is seen, it comes to his strings when they hit, or when that becomes
    // known.
    void DrawUntilHit(float contact, const GameEntity& striker) const {
        const int32_t late = striker.isECSLocal() || striker.isECSLocalPlayer() ? 0 : 1;
        const int32_t ticksLeft = std::max(1, striker.eCSStroking().CollisionTick - striker.eCSClock().Tick + late);
        ECSWarpedParametricTimeComponent& drawn = ball.eCSWarpedParametricTime();
        drawn.LastFrameParametricTime = drawn.ParametricTime;
        drawn.ParametricTime = drawn.NextFrameParametricTime;
        drawn.NextFrameParametricTime += (contact - drawn.ParametricTime) / static_cast<float>(ticksLeft);
    }

private:
    GameEntity& ball;
    const ECSTimeScaleComponent& time;
};

}  // namespace Gameplay

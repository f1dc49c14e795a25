#pragma once

#include <algorithm>
#include <cmath>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"

namespace Gameplay {

// Sets where on its flight path a ball is drawn, now and one step later. The drawn ball can lag behind the simulated
// one, for example to hide the network delay. All times are counted from the stroke: at 0, the ball leaves the racket.
class DrawnFlight {
public:
    DrawnFlight(GameEntity& ball, GameContext& game) : ball(ball), time(game.eCSTimeScale()) {}

    // How long the simulated ball has been flying. The ball can be drawn at a different point of its path.
    float Now() const { return ball.eCSBall().ParametricTime; }
    float NextStep() const { return Now() + Power() * time.scaledFixedDeltaTime(); }
    // Returns how much time passes in the ball's flight during this many steps. Power() and the time scale make a
    // flight run faster or slower than real time.
    float TimeOfTicks(int32_t ticks) const {
        return static_cast<float>(ticks) * time.unscaledFixedDeltaTime() * Power() * time.Factor;
    }
    // Returns when the ball reaches the point where the next player plans to hit it. This isn't always the time of the
    // planned tick, because a player who dives at full length hits the ball late.
    float TimeOfContact(const ECSStrokeContactComponent& contact) const {
        constexpr float MostSteps = 3.0f;
        const NewTennisBallTrajectory& flight = ball.eCSFlightState().Trajectory();
        const float time = TimeOfTicks(contact.TicksFromInitialPosition), step = TimeOfTicks(1);
        const float depth = flight.PositionAtTime(time).z;
        const float steps = (contact.StrokePoint.z - depth) / (depth - flight.PositionAtTime(time - step).z);
        return std::abs(steps) <= MostSteps ? time + steps * step : time;
    }
    float Power() const { return ball.eCSFlightState().Constants.Power; }

    // Draws the ball at the point that it reaches `warp(t)` after the stroke. `t` is how long the simulated ball has
    // been flying.
    template <class Warp>
    void Draw(const Warp& warp) const {
        ECSWarpedParametricTimeComponent& drawn = ball.eCSWarpedParametricTime();
        // This client is notified of the opponent's strokes one tick late. Still, draw the ball at the racket first. To
        // catch up with the simulated ball, the drawn ball then moves 1.5 times as fast for two ticks.
        constexpr float ShareOfFirst = 0.75f;
        const float before = drawn.NextFrameParametricTime, steps = Now() / TimeOfTicks(1);
        const bool comesLate = !ball.isECSLocal() && before == 0.0f && steps > 0.5f && steps < 1.5f;
        const bool catchesUp = !ball.isECSLocal() && before > 0.0f && steps < 2.5f;
        drawn.LastFrameParametricTime = drawn.ParametricTime;
        drawn.ParametricTime = comesLate || catchesUp ? std::min(before, warp(Now())) : warp(Now());
        drawn.NextFrameParametricTime = warp(NextStep()) * (comesLate ? ShareOfFirst : 1.0f);
    }

    // Draws a ball that a player is about to hit. The ball moves at a constant speed from its drawn position to the
    // contact point, and arrives when the player hits it. If the player is remote, the ball arrives one step later,
    // because this client learns of the hit only then.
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

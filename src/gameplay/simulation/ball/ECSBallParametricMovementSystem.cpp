/*
 * Moves balls by adding to their flight time. No position is stored here: it follows from asking
 * the trajectory for that time. FreezeUtil runs AdvanceAlongFlight on copies to predict coming
 * ticks, so a change to the step changes its predictions too.
 */
#include "gameplay/simulation/ball/ECSBallParametricMovementSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/simulation/ball/FlightConstants.h"

namespace Gameplay {

void AdvanceAlongFlight(const NewTennisBallTrajectory& trajectory, float scaledFixedDeltaTime, float& parametricTime,
                        TrajectoryMath::WorldConstants& constants) {
    // Power scales time and leaves the path as it is: with a power of 1.5, a step of 0.02 s adds
    // 0.03 s.
    parametricTime += constants.Power * scaledFixedDeltaTime;
    // The step that reaches the net still runs at the old power. The normal speed starts with the
    // next step.
    if (trajectory.CrossedNetAtTime(parametricTime) && !trajectory.CrossNet()) constants = FlightConstants(1.0f);
}

ECSBallParametricMovementSystem::ECSBallParametricMovementSystem(GameContext& game)
    : game(game),
      balls(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSClock,
                                                   GameMatcher::ECSClockable, GameMatcher::ECSFlightState)))) {}

void ECSBallParametricMovementSystem::Execute() {
    const float step = game.eCSTimeScale().scaledFixedDeltaTime();
    for (GameEntity* ball : balls) {
        ECSFlightStateComponent& flight = ball->eCSFlightState();
        AdvanceAlongFlight(flight.Trajectory(), step, ball->eCSBall().ParametricTime, flight.Constants);
    }
}

}  // namespace Gameplay

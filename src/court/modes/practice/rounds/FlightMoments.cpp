#include "court/modes/practice/rounds/FlightMoments.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"

namespace Gameplay {

bool PassesShareOfFlight(const GameEntity& ball, float share, GameContext& game) {
    const ECSFlightStateComponent& flight = ball.eCSFlightState();
    const float now = ball.eCSBall().ParametricTime;
    const float before = now - game.eCSTimeScale().scaledFixedDeltaTime() * flight.Constants.Power;
    const float moment = share * flight.Trajectory().TimeTillNthBounce(1);
    return before <= moment && moment < now;
}

}  // namespace Gameplay

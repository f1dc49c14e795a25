#pragma once

#include "ecs/generated/components/flight.h"
#include "flight/TrajectoryMath.h"

namespace Gameplay {

// Returns the flight of an ordinary stroke. The ball lands on the target after the given number of seconds.
inline ECSFlightStateComponent Drive(Platform::Vector3 from, Platform::Vector3 target, float timeToLand) {
    ECSFlightStateComponent flight;
    flight.Constants = {1.0f, -9.8f, {0, -22, 0}};
    flight.InitialPosition = from;
    flight.InitialVelocity = TrajectoryMath::GetWorldSpaceInitialVelocity(flight.Constants, from, target, timeToLand);
    flight.Restitution = {0.7f, 0.7f, 0.7f};
    flight.RadiusInFlight = 0.033f;
    flight.NetHeight = 0.914f;
    flight.NetMeshBounds = {-5, 0, 10, 0.914f};
    flight.StrokeType = StrokeType::Forehand | StrokeType::Ground;
    flight.BallParameters = {flight.RadiusInFlight};
    flight.CollisionParameters = {0.2f, 0.5f};
    flight.GenerateTrajectory();
    return flight;
}

// Returns the flight of a ball that stays in the air for days.
inline ECSFlightStateComponent StraightUp() {
    ECSFlightStateComponent flight = Drive({0, 1.5f, 9}, {0, 0, -8}, 1.0f);
    flight.InitialVelocity.y = 1e8f;
    flight.GenerateTrajectory();
    return flight;
}

}  // namespace Gameplay

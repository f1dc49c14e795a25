#pragma once

#include <optional>

#include "flight/TrajectoryMath.h"

namespace Gameplay {

using Platform::Vector3;

// Calculates the launch velocity or the flight time with which a ball lands at a target. A flight time of 0 means that
// the ball can't reach the target.
class TrajectoryPlanner {
public:
    using WorldConstants = TrajectoryMath::WorldConstants;

    struct InitialStateWithTarget {
        Vector3 initialPosition;
        Vector3 targetPosition;
        float speedMagnitude;
    };
    struct InitialStateWithDirection {
        Vector3 initialPosition;
        Vector3 initialVelocity;
    };

    explicit TrajectoryPlanner(const WorldConstants& constants) : constants(constants) {}

    // Returns the launch velocity for a high or a low arc to the target. Returns nothing if the ball can't reach the
    // target at this speed.
    std::optional<Vector3> CalculateInitialVelocityToReachTarget(const InitialStateWithTarget& initialState,
                                                                 bool highArc) const;
    float CalculateTimeToLandToReachTarget(const InitialStateWithTarget& initialState, bool highArc) const;
    // Returns the flight time of the fastest shot that clears the net. Starts with a shot at the given speed, and tries
    // longer flight times in steps of 0.01 s. `flightConstants` are the constants for testing whether a shot clears the
    // net.
    float CalculateMinTimeToLandToReachTarget(const WorldConstants& flightConstants,
                                              const InitialStateWithTarget& initialState, float netHeight) const;
    // Returns the flight time of the shot that needs the lowest launch speed.
    float CalculateMinimalEffortTimeToLandToReachTarget(Vector3 initialPosition, Vector3 targetPosition) const;

    Vector3 CalculateTargetPosition(const InitialStateWithDirection& inputState) const;

    // The next two functions return the flight time to a target that is rX metres ahead of the launch point and rY
    // metres above it.
    static float GetTimeToTargetRGivenInitialSpeedSPrincipalSpace(double k, double vInfinity, double rX, double rY,
                                                                  double s, bool highArc);
    static float GetTimeToTargetRWithMinimalInitialSpeed(double k, double vInfinity, double rX, double rY);

private:
    Platform::Vector2 PrincipalTarget(Vector3 initialPosition, Vector3 targetPosition) const;

    WorldConstants constants;
};

namespace TrajectoryMath {

// Returns the first flight time after tSeed with which the ball clears the net on its way to the target. Tries longer
// and longer times in steps of tStep. If the first maxIterations times fail, returns the next time without testing it.
float MakeSafeShot(Vector3 initialPos, Vector3 targetPos, float netHeight, const WorldConstants& constants, float tSeed,
                   float tStep, int maxIterations);
// Returns the launch velocity for a low arc to the target. Returns the zero vector if the ball can't reach the target
// at this speed.
Vector3 GetShotLaunchVelocity(float speed, Vector3 initialPosition, Vector3 targetPosition,
                              const WorldConstants& constants);

}  // namespace TrajectoryMath

}  // namespace Gameplay

#pragma once

#include <optional>

#include "flight/TrajectoryMath.h"

namespace Gameplay {

using Platform::Vector3;

// Calculates how fast, or for how long, the ball must fly to land at a target. A time of 0 means that no flight reaches
// the target.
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

    // Returns nothing if the ball can't reach the target at this speed. Otherwise it can fly in a high or a low arc.
    std::optional<Vector3> CalculateInitialVelocityToReachTarget(const InitialStateWithTarget& initialState,
                                                                 bool highArc) const;
    float CalculateTimeToLandToReachTarget(const InitialStateWithTarget& initialState, bool highArc) const;
    // Returns the time of the fastest flight that clears the net. Tries longer and longer times in steps of 0.01 s,
    // starting from the flight at the given speed. flightConstants belong to the flight that must clear the net.
    float CalculateMinTimeToLandToReachTarget(const WorldConstants& flightConstants,
                                              const InitialStateWithTarget& initialState, float netHeight) const;
    // Returns the time of the flight that needs the lowest launch speed.
    float CalculateMinimalEffortTimeToLandToReachTarget(Vector3 initialPosition, Vector3 targetPosition) const;

    Vector3 CalculateTargetPosition(const InitialStateWithDirection& inputState) const;

    // Return the flight time to a target in the plane of the flight, rX metres ahead and rY metres up.
    static float GetTimeToTargetRGivenInitialSpeedSPrincipalSpace(double k, double vInfinity, double rX, double rY,
                                                                  double s, bool highArc);
    static float GetTimeToTargetRWithMinimalInitialSpeed(double k, double vInfinity, double rX, double rY);

private:
    Platform::Vector2 PrincipalTarget(Vector3 initialPosition, Vector3 targetPosition) const;

    WorldConstants constants;
};

namespace TrajectoryMath {

// Tries longer and longer flight times after tSeed, and returns the first with which the ball clears the net on its way
// to the target. Returns the last time that was tried if the ball never clears the net.
float MakeSafeShot(Vector3 initialPos, Vector3 targetPos, float netHeight, const WorldConstants& constants, float tSeed,
                   float tStep, int maxIterations);
// Returns the launch velocity for the low arc, or the zero vector if the ball can't reach the target at this speed.
Vector3 GetShotLaunchVelocity(float speed, Vector3 initialPosition, Vector3 targetPosition,
                              const WorldConstants& constants);

}  // namespace TrajectoryMath

}  // namespace Gameplay

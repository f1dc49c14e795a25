#pragma once

#include <optional>

#include "flight/TrajectoryMath.h"

namespace Gameplay {

using Platform::Vector3;

// The questions asked before a launch: how fast, and for how long, must the ball fly to land there? A time of
// 0 means that no flight does it.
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

    // Two arcs reach a target at one speed, a low and a high one.
    std::optional<Vector3> CalculateInitialVelocityToReachTarget(const InitialStateWithTarget& initialState,
                                                                 bool highArc) const;
    float CalculateTimeToLandToReachTarget(const InitialStateWithTarget& initialState, bool highArc) const;
    // The shortest flight over the net, in steps of 0.01 s from the one at the given speed. The constants are
    // those of the flight that has to clear the net.
    float CalculateMinTimeToLandToReachTarget(const WorldConstants& flightConstants,
                                              const InitialStateWithTarget& initialState, float netHeight) const;
    // The flight that needs the least speed.
    float CalculateMinimalEffortTimeToLandToReachTarget(Vector3 initialPosition, Vector3 targetPosition) const;

    Vector3 CalculateTargetPosition(const InitialStateWithDirection& inputState) const;

    // The same for a target given in the plane of the flight: forward and upward.
    static float GetTimeToTargetRGivenInitialSpeedSPrincipalSpace(double k, double vInfinity, double rX, double rY,
                                                                  double s, bool highArc);
    static float GetTimeToTargetRWithMinimalInitialSpeed(double k, double vInfinity, double rX, double rY);

private:
    Platform::Vector2 PrincipalTarget(Vector3 initialPosition, Vector3 targetPosition) const;

    WorldConstants constants;
};

namespace TrajectoryMath {

// The first of the times after tSeed whose launch to the target goes over the net; the last one tried when
// none does.
float MakeSafeShot(Vector3 initialPos, Vector3 targetPos, float netHeight, const WorldConstants& constants, float tSeed,
                   float tStep, int maxIterations);
// The launch of the low arc; the zero vector when the target is out of reach at that speed.
Vector3 GetShotLaunchVelocity(float speed, Vector3 initialPosition, Vector3 targetPosition,
                              const WorldConstants& constants);

}  // namespace TrajectoryMath

}  // namespace Gameplay

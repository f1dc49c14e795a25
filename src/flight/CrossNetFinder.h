#pragma once

#include "flight/BallTrajectory.h"

namespace Gameplay {

// Calculates when a ball reaches the plane of the net, and whether it clears the net.
class CrossNetFinder {
public:
    CrossNetFinder(float netHeight, float ballRadius, Vector3 initialPosition, Vector3 initialVelocity,
                   Vector3 restitution, const TrajectoryMath::WorldConstants& constants);

    // Returns the time at which the ball reaches the plane of the net, or infinity if it never does.
    float CrossNetTime() const { return crossNetTime; }
    bool ClearsNet(const BallTrajectory& flight) const;

private:
    float FindCrossNetTime() const;

    float netHeight;
    float ballRadius;
    Vector3 initialPosition;
    Vector3 initialVelocity;
    Vector3 restitution;
    TrajectoryMath::WorldConstants constants;
    float crossNetTime;
};

}  // namespace Gameplay

#pragma once

#include "flight/BallTrajectory.h"

namespace Gameplay {

// Calculates when the ball reaches the net line, and whether it clears the net.
class CrossNetFinder {
public:
    CrossNetFinder(float netHeight, float ballRadius, Vector3 initialPosition, Vector3 initialVelocity,
                   Vector3 restitution, const TrajectoryMath::WorldConstants& constants);

    // Returns infinity if the ball never reaches the net line.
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

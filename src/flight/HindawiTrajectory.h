#pragma once

#include "flight/TrajectoryMath.h"

namespace Gameplay {

using Platform::Vector3;

// One arc of the ball's flight, from its launch to the ground. Times before or after the arc are clamped.
class HindawiTrajectory {
public:
    HindawiTrajectory(Vector3 initialPos, Vector3 initialVelocity, const TrajectoryMath::Air& air);

    Vector3 InitialPosition() const { return initialPosition; }
    Vector3 TargetPosition() const { return targetPosition; }
    Vector3 InitialVelocity() const { return initialVelocity; }
    Vector3 TerminalVelocity() const { return air.terminalVelocity; }
    float TimeToLand() const { return timeToLand; }
    Vector3 VelocityJustBeforeLanding() const { return VelocityAtTime(timeToLand); }

    Vector3 PositionAtTime(float time) const;
    Vector3 VelocityAtTime(float time) const;
    float ClampTime(float time) const;

    // Returns the arc after the bounce at the end of this one.
    HindawiTrajectory Bounce(Vector3 restitution) const;

private:
    Vector3 initialPosition;
    Vector3 targetPosition;
    Vector3 initialVelocity;
    TrajectoryMath::Air air;
    float timeToLand;
};

}  // namespace Gameplay

#pragma once

#include "flight/TrajectoryMath.h"

namespace Gameplay {

using Platform::Vector3;

// One arc: from a launch until the ball reaches the ground. Outside of it the ball stands at its ends.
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

    // The arc after the bounce at this one's end.
    HindawiTrajectory Bounce(Vector3 restitution) const;

private:
    Vector3 initialPosition;
    Vector3 targetPosition;
    Vector3 initialVelocity;
    TrajectoryMath::Air air;
    float timeToLand;
};

}  // namespace Gameplay

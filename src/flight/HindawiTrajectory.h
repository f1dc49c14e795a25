#pragma once

#include "flight/TrajectoryMath.h"

namespace Gameplay {

using Platform::Vector3;

// One arc of a ball's flight, from its launch until it reaches the ground. Times outside the arc are clamped to its
// start or end.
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

    // Returns the next arc, which starts with the bounce at the end of this arc.
    HindawiTrajectory Bounce(Vector3 restitution) const;

private:
    Vector3 initialPosition;
    Vector3 targetPosition;
    Vector3 initialVelocity;
    TrajectoryMath::Air air;
    float timeToLand;
};

}  // namespace Gameplay

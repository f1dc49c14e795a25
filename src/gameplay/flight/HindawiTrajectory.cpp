/*
 * Describes one arc of a ball up to its landing. One constructor works out the time and place of
 * landing from the start; the other takes them from the caller as they are, so they must fit the
 * velocity.
 */
#include "gameplay/flight/HindawiTrajectory.h"

namespace Gameplay {

HindawiTrajectory::HindawiTrajectory(Vector3 initialPos, Vector3 initialVelocity,
                                     const TrajectoryMath::WorldConstants& constants)
    : initialPosition(initialPos), initialVelocity(initialVelocity), constants(constants) {
    const auto shot = TrajectoryMath::GivenInitialVelocitySetupShotData(constants, initialPos, initialVelocity);
    timeToLand = shot.timeToLand;
    targetPosition = shot.targetPosition_w;
}

HindawiTrajectory::HindawiTrajectory(Vector3 initialPos, Vector3 targetPos, Vector3 initialVelocity, float timeToLand,
                                     const TrajectoryMath::WorldConstants& constants)
    : initialPosition(initialPos),
      targetPosition(targetPos),
      initialVelocity(initialVelocity),
      constants(constants),
      timeToLand(timeToLand) {}

TrajectoryMath::PlaneBasis HindawiTrajectory::PlaneBasis() const {
    return TrajectoryMath::SetBitangentOrthonormalAxis(constants.TerminalVelocity, initialVelocity);
}

// Keeps queries within the arc, as the ball leaves it on landing: with a timeToLand of 0.8, a time
// of 1.0 becomes 0.8 and -0.1 becomes 0.
float HindawiTrajectory::ClampTime(float time) const {
    return time > timeToLand ? timeToLand : time < 0.0f ? 0.0f : time;
}

Vector3 HindawiTrajectory::PositionAtTime(float time) const {
    return TrajectoryMath::WorldSpacePositionAtTime(constants, initialPosition, initialVelocity, ClampTime(time));
}

Vector3 HindawiTrajectory::VelocityAtTime(float time) const {
    return TrajectoryMath::WorldSpaceVelocityAtTime(constants, initialVelocity, ClampTime(time));
}

// The new arc starts where this one lands and works out its own landing afresh. Its time begins at
// 0 again, so callers have to add up the arcs before it.
HindawiTrajectory HindawiTrajectory::Bounce(Vector3 restitution) const {
    return {targetPosition, TrajectoryMath::GetBounceVelocity(VelocityJustBeforeLanding(), restitution), constants};
}

}  // namespace Gameplay

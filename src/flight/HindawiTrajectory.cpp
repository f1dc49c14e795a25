/*
 * Evaluates a single arc from its launch values. The constructor works out the landing time and
 * point once, later queries clamp their time to the arc, and Bounce turns the landing into the
 * launch of another arc.
 */
#include "flight/HindawiTrajectory.h"

namespace Gameplay {

HindawiTrajectory::HindawiTrajectory(Vector3 initialPos, Vector3 initialVelocity, const TrajectoryMath::Air& air)
    : initialPosition(initialPos), initialVelocity(initialVelocity), air(air) {
    timeToLand = TrajectoryMath::GetTimeToReachTheGround(air, initialPos.y, initialVelocity.y);
    // Needs timeToLand from the line above.
    targetPosition = TrajectoryMath::WorldSpacePositionAtTime(air, initialPos, initialVelocity, timeToLand);
}

float HindawiTrajectory::ClampTime(float time) const {
    return time > timeToLand ? timeToLand : time < 0.0f ? 0.0f : time;
}

Vector3 HindawiTrajectory::PositionAtTime(float time) const {
    return TrajectoryMath::WorldSpacePositionAtTime(air, initialPosition, initialVelocity, ClampTime(time));
}

Vector3 HindawiTrajectory::VelocityAtTime(float time) const {
    return TrajectoryMath::WorldSpaceVelocityAtTime(air, initialVelocity, ClampTime(time));
}

HindawiTrajectory HindawiTrajectory::Bounce(Vector3 restitution) const {
    // The new arc keeps the same air, and its time counts from 0 again.
    return {targetPosition, TrajectoryMath::GetBounceVelocity(VelocityJustBeforeLanding(), restitution), air};
}

}  // namespace Gameplay

/*
 * Joins two flights at crossNetTime. Up to that moment queries go to the initial flight, and later
 * ones go to a flight launched from the contact point, with their time shifted to start at 0.
 */
#include "flight/NetHitBallTrajectory.h"

namespace Gameplay {

NetHitBallTrajectory::NetHitBallTrajectory(float crossNetTime, const BallTrajectory& initialTrajectory,
                                           Vector3 initialVelocity, Vector3 restitution,
                                           const TrajectoryMath::WorldConstants& constants,
                                           const RealisticLetMath& letMath)
    : crossNetTime(crossNetTime),
      vertical(initialVelocity.x * initialVelocity.x + initialVelocity.z * initialVelocity.z == 0.0f),
      initialTrajectory(initialTrajectory),
      afterHitTrajectory(initialTrajectory.PositionAtTime(crossNetTime), letMath.OutgoingVelocity(), restitution,
                         constants) {}

Vector3 NetHitBallTrajectory::PositionAtTime(float time) const {
    return time > crossNetTime ? afterHitTrajectory.PositionAtTime(time - crossNetTime)
                               : initialTrajectory.PositionAtTime(time);
}

Vector3 NetHitBallTrajectory::VelocityAtTime(float time) const {
    // At exactly crossNetTime the initial flight still answers, so this gives the velocity before
    // the hit.
    return time > crossNetTime ? afterHitTrajectory.VelocityAtTime(time - crossNetTime)
                               : initialTrajectory.VelocityAtTime(time);
}

float NetHitBallTrajectory::TimeTillNthBounce(int n) const {
    const float before = initialTrajectory.TimeTillNthBounce(n);
    if (before <= crossNetTime) return before;
    // Bounces before the contact count towards n. If the ball bounced once and touches the net at
    // 1.2 s, its second bounce is the first of the later flight; 0.5 s into that flight, this
    // returns 1.7.
    const int bounced = initialTrajectory.BouncesTillTime(crossNetTime);
    return crossNetTime + afterHitTrajectory.TimeTillNthBounce(n - bounced);
}

float NetHitBallTrajectory::TimeTillBallOutOfGame() const { return TimeTillNthBounce(vertical ? 1 : 2); }

}  // namespace Gameplay

/*
 * Follows the ball from bounce to bounce until an arc starts and lands on different sides of z =
 * 0, and takes the net time from that arc. The constructor does this once, so crossNetTime must
 * stay the last declared member: its initializer reads the others.
 */
#include "flight/CrossNetFinder.h"

namespace Gameplay {

using Platform::Mathf::Infinity;

CrossNetFinder::CrossNetFinder(float netHeight, float ballRadius, Vector3 initialPosition, Vector3 initialVelocity,
                               Vector3 restitution, const TrajectoryMath::WorldConstants& constants)
    : netHeight(netHeight),
      ballRadius(ballRadius),
      initialPosition(initialPosition),
      initialVelocity(initialVelocity),
      restitution(restitution),
      constants(constants),
      crossNetTime(FindCrossNetTime()) {}

float CrossNetFinder::FindCrossNetTime() const {
    const float speedSquared = initialVelocity.x * initialVelocity.x + initialVelocity.z * initialVelocity.z;
    if (speedSquared < 0.1f || initialVelocity.z * initialPosition.z > 0.0f) return Infinity;

    constexpr int MoreArcs = 8;
    HindawiTrajectory arc(initialPosition, initialVelocity, constants);
    float landed = arc.TimeToLand();
    float sides = arc.TargetPosition().z * arc.InitialPosition().z;
    for (int i = 0; i < MoreArcs && sides > 0.0f; ++i) {
        arc = arc.Bounce(restitution);
        landed += arc.TimeToLand();
        sides = arc.TargetPosition().z * arc.InitialPosition().z;
    }
    // A product of exactly 0, when an arc starts or lands on the plane itself, also ends the loop
    // and counts as no crossing.
    if (!(sides < 0.0f)) return Infinity;
    // The sum includes the whole crossing arc, so its duration is taken off again. With arcs of
    // 1.0 s and 0.8 s and a crossing 0.3 s into the second, the result is 1.8 - 0.8 + 0.3 = 1.3.
    return landed - arc.TimeToLand() +
           TrajectoryMath::NetCrossTime(arc.InitialPosition(), arc.InitialVelocity(), constants);
}

bool CrossNetFinder::ClearsNet(const BallTrajectory& flight) const {
    if (std::isinf(crossNetTime)) return false;
    const float bounce = flight.TimeTillNthBounce(flight.BouncesTillTime(crossNetTime));
    const float height = flight.PositionAtTime(bounce).y;
    const float speed = flight.VelocityAtTime(bounce).y;
    return TrajectoryMath::ShotClearsNetWorldSpace(constants, {0.0f, height, 0.0f}, crossNetTime - bounce,
                                                   netHeight + ballRadius, speed);
}

}  // namespace Gameplay

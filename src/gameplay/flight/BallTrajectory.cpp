/*
 * Tells where a bouncing ball is, how fast it moves and how often it has bounced, by walking a
 * chain of arcs from the first one. The constructor walks it once to the end to find when and
 * where the ball rests, and queries by time are cut off there. The arcs are not kept, so a query
 * costs more the more bounces lie before its time.
 */
#include "gameplay/flight/BallTrajectory.h"

namespace Gameplay {

namespace {

// A ball that has bounced so often rests, whatever its restitution says: no data may keep us here for ever.
constexpr int MaxBounces = 1000;
// Compared with squared speeds, so it stands for a speed of 0.1.
constexpr float RestingSpeedSquared = 0.01f;
constexpr double RestingHeight = 0.01;

}  // namespace

BallTrajectory::BallTrajectory(Vector3 initialPosition, Vector3 initialVelocity, Vector3 restitution,
                               const TrajectoryMath::WorldConstants& constants)
    : initialPosition(initialPosition),
      initialVelocity(initialVelocity),
      restitution(restitution),
      constants(constants) {
    FindStoppedState();
}

void BallTrajectory::FindStoppedState() {
    stopPosition = initialPosition;
    // A ball that rests from the beginning keeps a stopTime of 0, so any time from 0 on gives its
    // initial position and no velocity.
    if (initialVelocity.SqrMagnitude() <= RestingSpeedSquared && initialPosition.y <= RestingHeight) return;

    HindawiTrajectory arc = FirstArc();
    for (int bounces = 1;; ++bounces) {
        stopTime += arc.TimeToLand();
        arc = arc.Bounce(restitution);
        // Judged at the start of the next arc, just after the bounce, so stopTime holds whole arcs
        // only.
        const bool rests = arc.InitialVelocity().SqrMagnitude() <= RestingSpeedSquared &&
                           arc.InitialPosition().y <= RestingHeight;
        if (rests || bounces == MaxBounces) break;
    }
    stopPosition = arc.InitialPosition();
}

BallTrajectory::ArcAtTime BallTrajectory::FindTrajectory(float time) const {
    const float t = stopTime < time ? stopTime : time;
    HindawiTrajectory arc = FirstArc();
    float landed = arc.TimeToLand();
    // A time exactly on a landing already belongs to the next arc, unlike in BouncesTillTime. With
    // arcs of 1.0 and 0.6 and t at 1.2, one bounce is made, landed is 1.6 and the time within the
    // arc is 1.2 - 1.0 = 0.2.
    for (int bounces = 0; landed <= t && bounces < MaxBounces; ++bounces) {
        arc = arc.Bounce(restitution);
        landed += arc.TimeToLand();
    }
    return {arc, t - (landed - arc.TimeToLand())};
}

Vector3 BallTrajectory::PositionAtTime(float time) const {
    if (time >= stopTime) return stopPosition;
    const ArcAtTime found = FindTrajectory(time);
    return found.arc.PositionAtTime(found.time);
}

Vector3 BallTrajectory::VelocityAtTime(float time) const {
    if (time >= stopTime) return Vector3::Zero;
    const ArcAtTime found = FindTrajectory(time);
    return found.arc.VelocityAtTime(found.time);
}

// Does not look at stopTime, so it also adds up arcs that come after the rest.
float BallTrajectory::TimeTillNthBounce(int n) const {
    if (n < 1) return 0.0f;
    HindawiTrajectory arc = FirstArc();
    float time = arc.TimeToLand();
    for (int bounce = 1; bounce < n; ++bounce) {
        arc = arc.Bounce(restitution);
        time += arc.TimeToLand();
    }
    return time;
}

int BallTrajectory::BouncesTillTime(float time) const {
    const float t = stopTime < time ? stopTime : time;
    HindawiTrajectory arc = FirstArc();
    float landed = arc.TimeToLand();
    int bounces = 0;
    while (landed < t && bounces < MaxBounces) {
        arc = arc.Bounce(restitution);
        landed += arc.TimeToLand();
        ++bounces;
    }
    return bounces;
}

float BallTrajectory::TimeTillBallOutOfGame() const {
    const bool vertical = initialVelocity.x * initialVelocity.x + initialVelocity.z * initialVelocity.z == 0.0f;
    return TimeTillNthBounce(vertical ? 1 : 2);
}

}  // namespace Gameplay

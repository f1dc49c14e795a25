/*
 * Follows a bouncing ball as a chain of arcs, each derived from the one before by Bounce. The
 * constructor stores the first three arcs, and every query walks the chain from the first one,
 * computing later arcs as needed.
 */
#include "flight/BallTrajectory.h"

namespace Gameplay {

namespace {

// Returns true if the ball is at rest at the start of this arc. Also returns true after MaxBounces bounces, because the
// ball would otherwise bounce forever if the restitution values are bad.
bool Rests(const HindawiTrajectory& arc, int bounces) {
    constexpr int MaxBounces = 1000;
    constexpr float RestingSpeedSquared = 0.01f;
    constexpr double RestingHeight = 0.01;
    // Low speed alone isn't enough: a ball released at height 2 with zero speed still has to fall.
    return bounces >= MaxBounces ||
           (arc.InitialVelocity().SqrMagnitude() <= RestingSpeedSquared && arc.InitialPosition().y <= RestingHeight);
}

std::array<HindawiTrajectory, 3> FirstArcs(const HindawiTrajectory& first, Vector3 restitution) {
    const HindawiTrajectory second = first.Bounce(restitution);
    return {first, second, second.Bounce(restitution)};
}

}  // namespace

BallTrajectory::BallTrajectory(Vector3 initialPosition, Vector3 initialVelocity, Vector3 restitution,
                               const TrajectoryMath::WorldConstants& constants)
    : restitution(restitution), firstArcs(FirstArcs({initialPosition, initialVelocity, constants}, restitution)) {}

// Returns the arc that follows the given number of bounces. `arc` must be the one directly before
// it, because from the third bounce on the result is computed from it.
HindawiTrajectory BallTrajectory::NextArc(const HindawiTrajectory& arc, int bounces) const {
    const auto index = static_cast<size_t>(bounces);
    return index < firstArcs.size() ? firstArcs[index] : arc.Bounce(restitution);
}

BallTrajectory::ArcAtTime BallTrajectory::FindTrajectory(float time) const {
    HindawiTrajectory arc = firstArcs[0];
    float landed = 0.0f;
    for (int bounces = 0;;) {
        // A negative time skips this check and is evaluated on the first arc.
        if (landed <= time && Rests(arc, bounces)) return {arc, 0.0f, true};
        landed += arc.TimeToLand();
        // With flights of 1.0 and 0.5, time 1.2 gives the second arc at 1.2 - (1.5 - 0.5) = 0.2.
        // The negated comparison also ends the loop if a value is NaN.
        if (!(landed <= time)) return {arc, time - (landed - arc.TimeToLand()), false};
        arc = NextArc(arc, ++bounces);
    }
}

Vector3 BallTrajectory::PositionAtTime(float time) const {
    const ArcAtTime found = FindTrajectory(time);
    return found.rests ? found.arc.InitialPosition() : found.arc.PositionAtTime(found.time);
}

Vector3 BallTrajectory::VelocityAtTime(float time) const {
    const ArcAtTime found = FindTrajectory(time);
    return found.rests ? Vector3::Zero : found.arc.VelocityAtTime(found.time);
}

float BallTrajectory::TimeTillNthBounce(int n) const {
    if (n < 1) return 0.0f;
    HindawiTrajectory arc = firstArcs[0];
    float time = arc.TimeToLand();
    for (int bounce = 1; bounce < n; ++bounce) {
        arc = NextArc(arc, bounce);
        time += arc.TimeToLand();
    }
    return time;
}

int BallTrajectory::BouncesTillTime(float time) const {
    HindawiTrajectory arc = firstArcs[0];
    if (Rests(arc, 0)) return 0;
    float landed = arc.TimeToLand();
    int bounces = 0;
    // A landing exactly at `time` isn't counted: with flights of 1.0 and 0.5, time 1.0 gives 0
    // bounces and 1.2 gives 1.
    while (landed < time) {
        arc = NextArc(arc, bounces + 1);
        if (Rests(arc, bounces + 1)) break;  // the ball is at rest after this bounce
        landed += arc.TimeToLand();
        ++bounces;
    }
    return bounces;
}

float BallTrajectory::TimeTillBallOutOfGame() const {
    const Vector3 launch = firstArcs[0].InitialVelocity();
    const bool vertical = launch.x * launch.x + launch.z * launch.z == 0.0f;
    // A ball launched without horizontal speed is out at its first landing, any other at its
    // second.
    return TimeTillNthBounce(vertical ? 1 : 2);
}

}  // namespace Gameplay

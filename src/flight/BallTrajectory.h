#pragma once

#include <array>

#include "flight/HindawiTrajectory.h"
#include "flight/IBallTrajectory.h"

namespace Gameplay {

// A ball's flight that ignores the net: a series of arcs with bounces between them, until the ball is at rest.
class BallTrajectory final : public IBallTrajectory {
public:
    BallTrajectory(Vector3 initialPosition, Vector3 initialVelocity, Vector3 restitution,
                   const TrajectoryMath::WorldConstants& constants);

    Vector3 TerminalVelocity() const override { return firstArcs[0].TerminalVelocity(); }
    Vector3 PositionAtTime(float time) const override;
    Vector3 VelocityAtTime(float time) const override;
    float TimeTillNthBounce(int n) const override;
    // Returns the time of the second bounce. For a ball that flies straight up, like the toss of a serve, returns the
    // time of the first bounce.
    float TimeTillBallOutOfGame() const override;

    // Returns the number of bounces before this time. The last bounce, after which the ball is at rest, doesn't count.
    int BouncesTillTime(float time) const;

private:
    struct ArcAtTime {
        HindawiTrajectory arc;
        float time;  // time since the start of the arc
        bool rests;  // whether the ball is at rest during this arc
    };
    ArcAtTime FindTrajectory(float time) const;
    // Returns the arc that follows `arc`. `bounces` is the number of bounces before the new arc.
    HindawiTrajectory NextArc(const HindawiTrajectory& arc, int bounces) const;

    Vector3 restitution;
    // The first three arcs are stored, because they are needed most often. Later arcs are calculated on demand.
    std::array<HindawiTrajectory, 3> firstArcs;
};

}  // namespace Gameplay

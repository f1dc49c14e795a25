#pragma once

#include <array>

#include "flight/HindawiTrajectory.h"
#include "flight/IBallTrajectory.h"

namespace Gameplay {

// The ball's flight if there were no net: arcs joined by bounces, until the ball rests.
class BallTrajectory final : public IBallTrajectory {
public:
    BallTrajectory(Vector3 initialPosition, Vector3 initialVelocity, Vector3 restitution,
                   const TrajectoryMath::WorldConstants& constants);

    Vector3 TerminalVelocity() const override { return firstArcs[0].TerminalVelocity(); }
    Vector3 PositionAtTime(float time) const override;
    Vector3 VelocityAtTime(float time) const override;
    float TimeTillNthBounce(int n) const override;
    // Returns the time of the second bounce, or of the first one if the ball flies straight up.
    float TimeTillBallOutOfGame() const override;

    // Counts the bounces before this time, except the one after which the ball rests.
    int BouncesTillTime(float time) const;

private:
    struct ArcAtTime {
        HindawiTrajectory arc;
        float time;  // within the arc
        bool rests;  // whether the ball rests at the start of the arc
    };
    ArcAtTime FindTrajectory(float time) const;
    // Returns the arc after this number of bounces. `arc` is the one before it.
    HindawiTrajectory NextArc(const HindawiTrajectory& arc, int bounces) const;

    Vector3 restitution;
    // Stored because most queries are about these arcs. Later arcs are calculated when needed.
    std::array<HindawiTrajectory, 3> firstArcs;
};

}  // namespace Gameplay

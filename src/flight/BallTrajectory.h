#pragma once

#include <array>

#include "flight/HindawiTrajectory.h"
#include "flight/IBallTrajectory.h"

namespace Gameplay {

// A chain of arcs joined by bounces, until the ball rests.
class BallTrajectory final : public IBallTrajectory {
public:
    BallTrajectory(Vector3 initialPosition, Vector3 initialVelocity, Vector3 restitution,
                   const TrajectoryMath::WorldConstants& constants);

    Vector3 TerminalVelocity() const override { return firstArcs[0].TerminalVelocity(); }
    Vector3 PositionAtTime(float time) const override;
    Vector3 VelocityAtTime(float time) const override;
    float TimeTillNthBounce(int n) const override;
    // The second bounce; the first of a ball that flies straight up.
    float TimeTillBallOutOfGame() const override;

    // A time exactly on a bounce does not count it yet.
    int BouncesTillTime(float time) const;

private:
    struct ArcAtTime {
        HindawiTrajectory arc;
        float time;  // within the arc
        bool rests;  // the ball lies where the arc would begin
    };
    ArcAtTime FindTrajectory(float time) const;
    // The arc after so many bounces, from the one before it.
    HindawiTrajectory NextArc(const HindawiTrajectory& arc, int bounces) const;

    Vector3 restitution;
    // Those that the ball is mostly asked on; the later ones follow from them.
    std::array<HindawiTrajectory, 3> firstArcs;
};

}  // namespace Gameplay

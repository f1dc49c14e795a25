#pragma once

#include "gameplay/flight/HindawiTrajectory.h"
#include "gameplay/flight/IBallTrajectory.h"

namespace Gameplay {

// A chain of arcs joined by bounces, until the ball rests.
class BallTrajectory final : public IBallTrajectory {
public:
    BallTrajectory(Vector3 initialPosition, Vector3 initialVelocity, Vector3 restitution,
                   const TrajectoryMath::WorldConstants& constants);

    Vector3 TerminalVelocity() const override { return constants.TerminalVelocity; }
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
    };
    HindawiTrajectory FirstArc() const { return {initialPosition, initialVelocity, constants}; }
    ArcAtTime FindTrajectory(float time) const;
    void FindStoppedState();

    Vector3 initialPosition;
    Vector3 initialVelocity;
    Vector3 restitution;
    TrajectoryMath::WorldConstants constants;
    float stopTime = 0.0f;
    Vector3 stopPosition;
};

}  // namespace Gameplay

#pragma once

#include "flight/BallTrajectory.h"
#include "flight/RealisticLetMath.h"

namespace Gameplay {

// The flight of a ball that hits the net. It consists of one trajectory until the contact, and another one after it.
class NetHitBallTrajectory final : public IBallTrajectory {
public:
    NetHitBallTrajectory(float crossNetTime, const BallTrajectory& initialTrajectory, Vector3 initialVelocity,
                         Vector3 restitution, const TrajectoryMath::WorldConstants& constants,
                         const RealisticLetMath& letMath);

    Vector3 TerminalVelocity() const override { return initialTrajectory.TerminalVelocity(); }
    Vector3 PositionAtTime(float time) const override;
    Vector3 VelocityAtTime(float time) const override;
    float TimeTillNthBounce(int n) const override;
    float TimeTillBallOutOfGame() const override;

private:
    float crossNetTime;
    bool vertical;
    BallTrajectory initialTrajectory;
    BallTrajectory afterHitTrajectory;  // its time starts at 0 when the ball touches the net
};

}  // namespace Gameplay

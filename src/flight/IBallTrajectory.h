#pragma once

#include "platform/math/Vector3.h"

namespace Gameplay {

using Platform::Vector3;

// The ball's flight. Times are seconds since the launch on the ball's own clock, which runs WorldConstants::Power times
// as fast as the match's.
class IBallTrajectory {
public:
    virtual ~IBallTrajectory() = default;
    virtual Vector3 TerminalVelocity() const = 0;
    virtual Vector3 PositionAtTime(float time) const = 0;
    virtual Vector3 VelocityAtTime(float time) const = 0;
    virtual float TimeTillNthBounce(int n) const = 0;
    virtual float TimeTillBallOutOfGame() const = 0;
};

}  // namespace Gameplay

#pragma once

#include "platform/math/Vector3.h"

namespace Gameplay {

using Platform::Vector3;

// What everybody asks of a flight. Times are the ball's own, in seconds since its launch.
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

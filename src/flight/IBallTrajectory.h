#pragma once

#include "platform/math/Vector3.h"

namespace Gameplay {

using Platform::Vector3;

// The flight of a ball. All times are in seconds of flight time since the launch. Flight time runs
// WorldConstants::Power times as fast as the match's time.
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

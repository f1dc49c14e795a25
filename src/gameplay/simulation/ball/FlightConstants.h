#pragma once

#include "flight/TrajectoryMath.h"

namespace Gameplay {

// The terminal velocity of a falling ball in m/s. A court's surface can define a different terminal velocity.
inline constexpr Platform::Vector3 DefaultTerminalVelocity{0.0f, -22.0f, 0.0f};

constexpr TrajectoryMath::WorldConstants FlightConstants(float power,
                                                         Platform::Vector3 terminalVelocity = DefaultTerminalVelocity) {
    return {power, -9.8f, terminalVelocity};
}

}  // namespace Gameplay

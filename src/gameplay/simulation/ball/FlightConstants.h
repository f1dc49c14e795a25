#pragma once

#include "flight/TrajectoryMath.h"

namespace Gameplay {

// The terminal velocity of a falling ball in m/s. The surface of a court can define a different one.
inline constexpr Platform::Vector3 DefaultTerminalVelocity{0.0f, -22.0f, 0.0f};

constexpr TrajectoryMath::WorldConstants FlightConstants(float power,
                                                         Platform::Vector3 terminalVelocity = DefaultTerminalVelocity) {
    return {power, -9.8f, terminalVelocity};
}

}  // namespace Gameplay

#pragma once

#include <optional>

namespace Gameplay {

// Converts a stroke's speed from m/s to the km/h that players read. Returns nothing above 250 km/h, because a swipe
// along the net can send the ball sideways faster than anyone could strike it.
inline std::optional<float> ToldSpeed(float speed) {
    constexpr float Fastest = 250.0f, ToKilometresPerHour = 3.6f;
    const float told = speed * ToKilometresPerHour;
    return told <= Fastest ? std::optional(told) : std::nullopt;
}

}  // namespace Gameplay

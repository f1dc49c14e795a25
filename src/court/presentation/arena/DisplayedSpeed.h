#pragma once

#include <optional>

namespace Gameplay {

// Converts a stroke's speed from m/s to km/h for display. Returns nothing above 250 km/h, because such a speed would
// look unbelievable: a swipe along the net can send the ball sideways faster than anyone could hit it.
inline std::optional<float> DisplayedSpeed(float speed) {
    constexpr float Fastest = 250.0f, ToKilometresPerHour = 3.6f;
    const float told = speed * ToKilometresPerHour;
    return told <= Fastest ? std::optional(told) : std::nullopt;
}

}  // namespace Gameplay

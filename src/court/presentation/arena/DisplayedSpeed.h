#pragma once

#include <optional>

namespace Gameplay {

// Converts a stroke's speed from m/s to km/h for display. Returns an empty optional above 250 km/h, because nobody
// would believe such a speed. It can occur when a player swipes parallel to the net.
inline std::optional<float> DisplayedSpeed(float speed) {
    constexpr float Fastest = 250.0f, ToKilometresPerHour = 3.6f;
    const float told = speed * ToKilometresPerHour;
    return told <= Fastest ? std::optional(told) : std::nullopt;
}

}  // namespace Gameplay

#pragma once

#include <optional>

namespace Gameplay {

// A stroke's speed in km/h, of metres a second, as players read it. A swipe along the net sends the ball aside faster
// than anybody strikes: that is nothing to be praised for.
inline std::optional<float> ToldSpeed(float speed) {
    constexpr float Fastest = 250.0f, ToKilometresPerHour = 3.6f;
    const float told = speed * ToKilometresPerHour;
    return told <= Fastest ? std::optional(told) : std::nullopt;
}

}  // namespace Gameplay

#pragma once

#include <algorithm>

#include "platform/math/Color.h"

namespace Gameplay {

// Returns an opaque colour with the same hue and brightness, but half the saturation.
constexpr Platform::Color ReduceColorSaturation(Platform::Color color) {
    const float value = std::max({color.r, color.g, color.b});
    return {0.5f * (color.r + value), 0.5f * (color.g + value), 0.5f * (color.b + value), 1.0f};
}

}  // namespace Gameplay

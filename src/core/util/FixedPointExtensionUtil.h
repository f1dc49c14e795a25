#pragma once

#include <cstdint>

// Converts between floats and the fixed-point numbers of the polygon clipping, which have steps of 1/256. Doesn't check
// for overflows, because positions on a court can't cause any.
namespace Utils::FixedPointExtensionUtil {

constexpr int64_t ToFixed(float value) { return static_cast<int64_t>(value * 256.0f); }
constexpr float ToFloat(int32_t value) { return static_cast<float>(value) / 256.0f; }
constexpr float ToFloat(int64_t value) { return static_cast<float>(value) / 256.0f; }

}  // namespace Utils::FixedPointExtensionUtil

#pragma once

#include <cstdint>

// Numbers in steps of 1/256, as polygon clipping takes them. The values are places on a court, far inside the
// range.
namespace Utils::FixedPointExtensionUtil {

constexpr int64_t ToFixed(float value) { return static_cast<int64_t>(value * 256.0f); }
constexpr float ToFloat(int32_t value) { return static_cast<float>(value) / 256.0f; }
constexpr float ToFloat(int64_t value) { return static_cast<float>(value) / 256.0f; }

}  // namespace Utils::FixedPointExtensionUtil

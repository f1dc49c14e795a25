#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>
#include <numbers>

namespace Platform::Mathf {

// Single-precision math. All machines must calculate a match identically, so don't use double here, and don't change
// the order in which expressions are evaluated.

inline constexpr float Pi = 3.14159274f;
inline constexpr float Deg2Rad = 0.0174532924f;
inline constexpr float Rad2Deg = 57.29578f;
inline constexpr float Infinity = std::numeric_limits<float>::infinity();

// The result of converting a float to int32_t if the value doesn't fit. x86 processors return the same number.
inline constexpr int32_t OutOfRange = std::numeric_limits<int32_t>::min();

// Removes the fraction. Returns OutOfRange for NaN, infinities and values that don't fit into 32 bits.
inline int32_t TruncateToInt(float value) {
    return value >= -2147483648.0f && value < 2147483648.0f ? static_cast<int32_t>(value) : OutOfRange;
}
inline int32_t FloorToInt(float value) { return TruncateToInt(std::floor(value)); }
inline int32_t CeilToInt(float value) { return TruncateToInt(std::ceil(value)); }
// Rounds to the nearest integer. If two integers are equally near, returns the even one.
inline int32_t RoundToInt(float value) { return TruncateToInt(std::nearbyint(value)); }

// Returns `min` if the value is NaN.
inline float Clamp(float value, float min, float max) { return value > min ? (value < max ? value : max) : min; }
inline float Clamp01(float value) { return Clamp(value, 0.0f, 1.0f); }
inline float Lerp(float a, float b, float t) { return a + (b - a) * Clamp01(t); }
inline float LerpUnclamped(float a, float b, float t) { return a + (b - a) * t; }
inline float InverseLerp(float a, float b, float value) { return a != b ? Clamp01((value - a) / (b - a)) : 0.0f; }
inline float Sign(float value) { return value >= 0.0f ? 1.0f : -1.0f; }

inline float MoveTowards(float current, float target, float maxDelta) {
    return std::abs(target - current) <= maxDelta ? target : current + Sign(target - current) * maxDelta;
}

// Returns the difference between two angles in degrees. The result is greater than -180 and at most 180.
inline float DeltaAngle(float from, float to) {
    float delta = std::fmod(to - from, 360.0f);
    if (delta < 0.0f) delta += 360.0f;
    return delta > 180.0f ? delta - 360.0f : delta;
}

inline bool Approximately(float a, float b) {
    return std::abs(b - a) < std::max(0.000001f * std::max(std::abs(a), std::abs(b)), 1.17549435e-38f * 8.0f);
}

}  // namespace Platform::Mathf

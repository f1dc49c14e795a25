#pragma once

#include <cmath>

#include "platform/math/Vector3.h"

// Converts between positions in the world and positions on the ground, whose (x, y) is the world's (x, z).
namespace Utils::VectorExtensionUtil {

using Platform::Vector2;
using Platform::Vector3;

constexpr Vector3 To3d(Vector2 v) { return {v.x, 0.0f, v.y}; }
constexpr Vector2 To2d(Vector3 v) { return {v.x, v.z}; }

// Rotates a vector counter-clockwise. The angle is in radians.
inline Vector2 Rotate2D(Vector2 v, float angle) {
    const float cos = std::cos(angle);
    const float sin = std::sin(angle);
    return {v.x * cos - v.y * sin, v.y * cos + v.x * sin};
}

// Returns the angle between the vector and the ground, in radians. It is positive if the vector points up.
inline float GetPitchAngle(Vector3 v) { return std::atan2(v.y, std::sqrt(v.x * v.x + v.z * v.z)); }

}  // namespace Utils::VectorExtensionUtil

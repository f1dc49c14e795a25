/*
 * Lets layout code be written once for both directions by choosing the x or y of a vector, to read
 * it or to write it in place.
 */
#pragma once

#include "platform/math/Vector2.h"

namespace Platform {

enum class Axis { Horizontal, Vertical };

constexpr float& Along(Vector2& vector, Axis axis) { return axis == Axis::Horizontal ? vector.x : vector.y; }
constexpr float Along(const Vector2& vector, Axis axis) { return axis == Axis::Horizontal ? vector.x : vector.y; }
constexpr Axis Other(Axis axis) { return axis == Axis::Horizontal ? Axis::Vertical : Axis::Horizontal; }

}  // namespace Platform

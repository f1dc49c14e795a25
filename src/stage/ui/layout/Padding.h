#pragma once

#include "stage/ui/layout/Axis.h"

namespace Platform {

// The distances between the edges of a rectangle and its contents.
struct Padding {
    float left = 0.0f;
    float right = 0.0f;
    float top = 0.0f;
    float bottom = 0.0f;

    float Before(Axis axis) const { return axis == Axis::Horizontal ? left : top; }
    float Both(Axis axis) const { return axis == Axis::Horizontal ? left + right : top + bottom; }
    friend bool operator==(const Padding&, const Padding&) = default;
};

}  // namespace Platform

#pragma once

#include "platform/math/Vector2.h"

namespace Platform {

// An axis-aligned rectangle. Points on its left and lower edges are inside, but points on its right and upper edges
// aren't.
struct Rect {
    float x = 0.0f;
    float y = 0.0f;
    float width = 0.0f;
    float height = 0.0f;

    static constexpr Rect MinMax(Vector2 min, Vector2 max) { return {min.x, min.y, max.x - min.x, max.y - min.y}; }

    constexpr float XMin() const { return x; }
    constexpr float YMin() const { return y; }
    constexpr float XMax() const { return x + width; }
    constexpr float YMax() const { return y + height; }
    constexpr Vector2 Min() const { return {x, y}; }
    constexpr Vector2 Max() const { return {XMax(), YMax()}; }
    constexpr Vector2 Size() const { return {width, height}; }
    constexpr Vector2 Center() const { return {x + width / 2.0f, y + height / 2.0f}; }
    constexpr bool Contains(Vector2 point) const {
        return point.x >= XMin() && point.x < XMax() && point.y >= YMin() && point.y < YMax();
    }

    friend constexpr bool operator==(const Rect&, const Rect&) = default;
};

}  // namespace Platform

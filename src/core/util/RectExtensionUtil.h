#pragma once

#include <algorithm>

#include "platform/math/Rect.h"

namespace Utils::RectExtensionUtil {

// Returns the distance from the point to the nearest corner of the rectangle, even if the point is inside.
inline float Distance(const Platform::Rect& rect, Platform::Vector2 point) {
    const float dx = std::max(rect.XMin() - point.x, point.x - rect.XMax());
    const float dy = std::max(rect.YMin() - point.y, point.y - rect.YMax());
    return Platform::Vector2{dx, dy}.Magnitude();
}

}  // namespace Utils::RectExtensionUtil

#pragma once

#include <optional>

#include "platform/math/Rect.h"
#include "platform/math/Vector3.h"

// Keeps players within the rectangle where they are allowed to walk.
namespace Gameplay::GeometryLineRectClampUtil {

using Platform::Rect;
using Platform::Vector2;
using Platform::Vector3;

// Returns where the player stops on the way to inputPosition: at the edge of the area, or at inputPosition if it's
// inside the area.
Vector3 ClampPosition(const Rect& walkableArea, Vector2 playerPosition, Vector2 inputPosition);
// Returns the point where the player would leave the area on the way to inputPosition, or nothing if they stay inside.
std::optional<Vector2> Clamp(const Rect& walkableArea, Vector2 playerPosition, Vector2 inputPosition);
// Clamps the position's x and y to the area, and keeps its z.
Vector3 ClampFallback(const Rect& walkableArea, Vector3 position);

}  // namespace Gameplay::GeometryLineRectClampUtil

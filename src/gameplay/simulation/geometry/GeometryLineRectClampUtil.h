#pragma once

#include <optional>

#include "platform/math/Rect.h"
#include "platform/math/Vector3.h"

// Keeps players within the area where they may walk.
namespace Gameplay::GeometryLineRectClampUtil {

using Platform::Rect;
using Platform::Vector2;
using Platform::Vector3;

// Where the player gets to on his way to the point: the edge of the area, or the point itself.
Vector3 ClampPosition(const Rect& walkableArea, Vector2 playerPosition, Vector2 inputPosition);
// Where his way crosses the edge.
std::optional<Vector2> Clamp(const Rect& walkableArea, Vector2 playerPosition, Vector2 inputPosition);
// The nearest point of the area, whose x and y are those of the position.
Vector3 ClampFallback(const Rect& walkableArea, Vector3 position);

}  // namespace Gameplay::GeometryLineRectClampUtil

#pragma once

#include <optional>

#include "platform/math/Rect.h"
#include "platform/math/Vector3.h"

// Keeps players within the area where they may walk.
namespace Gameplay::GeometryLineRectClampUtil {

using Platform::Rect;
using Platform::Vector2;
using Platform::Vector3;

// Returns where the player stops on the way to inputPosition: at the edge of the area, or at inputPosition itself.
Vector3 ClampPosition(const Rect& walkableArea, Vector2 playerPosition, Vector2 inputPosition);
// Returns where the player's way to inputPosition crosses the edge of the area, if it does.
std::optional<Vector2> Clamp(const Rect& walkableArea, Vector2 playerPosition, Vector2 inputPosition);
// Clamps the position's x and y to the area, and keeps its z.
Vector3 ClampFallback(const Rect& walkableArea, Vector3 position);

}  // namespace Gameplay::GeometryLineRectClampUtil

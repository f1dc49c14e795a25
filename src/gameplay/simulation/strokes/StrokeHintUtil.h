#pragma once

#include <cstdint>

#include "platform/math/Rect.h"
#include "platform/math/Vector3.h"

namespace Gameplay {

class NewTennisBallTrajectory;

// Hints that tell a player how to improve after a practice shot that missed.
enum class StrokeHint : int32_t { SwipeRight, SwipeLeft, SwipeShorter, SwipeFarther, SwipeUpwards };

namespace StrokeHintUtil {

// Returns the hint for a shot that landed outside the area.
StrokeHint GetHint(const NewTennisBallTrajectory& flight, Platform::Rect inbounds);
// Returns the hint for a shot that missed its target.
StrokeHint GetHint(Platform::Vector3 hitPosition, Platform::Vector3 targetPosition);
// Returns the localization key of the hint's text.
const char* GetHintMessageKey(StrokeHint hint);

}  // namespace StrokeHintUtil
}  // namespace Gameplay

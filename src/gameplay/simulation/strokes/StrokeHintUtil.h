#pragma once

#include <cstdint>

#include "platform/math/Rect.h"
#include "platform/math/Vector3.h"

namespace Gameplay {

class NewTennisBallTrajectory;

// What to do differently after a practice shot that missed.
enum class StrokeHint : int32_t { SwipeRight, SwipeLeft, SwipeShorter, SwipeFarther, SwipeUpwards };

namespace StrokeHintUtil {

// For a shot that did not land in the area.
StrokeHint GetHint(const NewTennisBallTrajectory& flight, Platform::Rect inbounds);
// For a shot that did not land on the target.
StrokeHint GetHint(Platform::Vector3 hitPosition, Platform::Vector3 targetPosition);
// The key of the text that says so.
const char* GetHintMessageKey(StrokeHint hint);

}  // namespace StrokeHintUtil
}  // namespace Gameplay

#include "gameplay/sync/server/SwipeBounds.h"

#include <algorithm>
#include <cmath>

#include "ecs/generated/components/input.h"

namespace Gameplay {

using Platform::Vector3;

namespace {

// The maximum length of a swipe, in pixels at the pixel density of a common phone. For comparison, a swipe across a
// 27-inch screen is about 5,200 pixels long.
constexpr float MaxSwipeLength = 10000.0f;

}  // namespace

void BringIntoBounds(ECSStrokeInputComponent& stroke) {
    Vector3& direction = stroke.SwipeDirection;
    direction.y = 0.0f;
    // Leave a valid direction unchanged to the last bit, because the client calculates with the same value.
    if (!(std::abs(direction.SqrMagnitude() - 1.0f) < 1e-3f)) {
        const float largest = std::max(std::abs(direction.x), std::abs(direction.z));
        if (largest > 0.0f) direction = Vector3{direction.x / largest, 0.0f, direction.z / largest}.Normalized();
    }
    stroke.SwipeLength = std::clamp(stroke.SwipeLength, 0.0f, MaxSwipeLength);
}

}  // namespace Gameplay

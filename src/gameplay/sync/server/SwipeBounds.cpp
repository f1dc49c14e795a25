#include "gameplay/sync/server/SwipeBounds.h"

#include <algorithm>
#include <cmath>

#include "ecs/generated/components/input.h"

namespace Gameplay {

using Platform::Vector3;

namespace {

// In dots of a common phone; a swipe across a screen of 27 inches has some 5,200.
constexpr float MaxSwipeLength = 10000.0f;

}  // namespace

// The direction of a swipe lies on the ground and has the length 1, and its own length is that of a finger's way.
void BringIntoBounds(ECSStrokeInputComponent& stroke) {
    Vector3& direction = stroke.SwipeDirection;
    direction.y = 0.0f;
    // One that is as it should be stays the same to the last bit, as the client computes with it too.
    if (!(std::abs(direction.SqrMagnitude() - 1.0f) < 1e-3f)) {
        const float largest = std::max(std::abs(direction.x), std::abs(direction.z));
        if (largest > 0.0f) direction = Vector3{direction.x / largest, 0.0f, direction.z / largest}.Normalized();
    }
    stroke.SwipeLength = std::clamp(stroke.SwipeLength, 0.0f, MaxSwipeLength);
}

}  // namespace Gameplay

#pragma once

#include "platform/math/Rect.h"
#include "platform/math/Vector3.h"
#include "platform/random/UniformRandom.h"

namespace Gameplay::TrajectoryMath {

// Returns a random point on the ground within the rectangle, but never in the last tenth of its width or height.
inline Platform::Vector3 GetRandomPosition(const Platform::Rect& rect, Platform::UniformRandom& random) {
    const float x = random.Range(rect.x, rect.x + 0.9f * rect.width);
    return {x, 0.0f, random.Range(rect.y, rect.y + 0.9f * rect.height)};
}

}  // namespace Gameplay::TrajectoryMath

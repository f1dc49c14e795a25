#pragma once

#include "ecs/generated/components/flight.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

// Returns the power of a stroke: 1 if the ball lands as early as possible, 0 if it lands as late as allowed.
inline float PowerOf(const ECSAimComponent& aim) {
    return 1.0f - Platform::Mathf::InverseLerp(aim.MinTimeToLand, aim.MaxTimeToLand, aim.TimeToLand);
}

}  // namespace Gameplay

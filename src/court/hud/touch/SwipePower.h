#pragma once

#include "ecs/generated/components/flight.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

// Returns the power of a stroke, from 0 to 1. The sooner the ball lands, the higher the power: it is 1 for the shortest
// possible flight, and 0 for the longest one.
inline float PowerOf(const ECSAimComponent& aim) {
    return 1.0f - Platform::Mathf::InverseLerp(aim.MinTimeToLand, aim.MaxTimeToLand, aim.TimeToLand);
}

}  // namespace Gameplay

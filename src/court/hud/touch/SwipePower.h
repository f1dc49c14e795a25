#pragma once

#include "ecs/generated/components/flight.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

// How hard a stroke is: 1 when the ball lands as soon as it can, 0 when it takes as long as it may.
inline float PowerOf(const ECSAimComponent& aim) {
    return 1.0f - Platform::Mathf::InverseLerp(aim.MinTimeToLand, aim.MaxTimeToLand, aim.TimeToLand);
}

}  // namespace Gameplay

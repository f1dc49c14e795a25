#pragma once

#include <algorithm>

#include "flight/FixedStep.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

// Converts seconds of real time to ticks, rounding down. The match's time scale doesn't affect the result.
inline int32_t TimeoutTicks(float seconds) {
    return std::max(Platform::Mathf::TruncateToInt(seconds / FixedStep::Seconds()), 0);
}

}  // namespace Gameplay

#pragma once

#include <algorithm>

#include "flight/FixedStep.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

// Converts seconds of real time to ticks, rounding down. Timeouts ignore the match's time scale.
inline int32_t TimeoutTicks(float seconds) {
    return std::max(Platform::Mathf::TruncateToInt(seconds / FixedStep::Seconds()), 0);
}

}  // namespace Gameplay

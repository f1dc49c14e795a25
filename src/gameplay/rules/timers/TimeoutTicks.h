#pragma once

#include <algorithm>

#include "flight/FixedStep.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

// Converts real time to ticks, rounded down. Timeouts don't depend on the time scale of the match.
inline int32_t TimeoutTicks(float seconds) {
    return std::max(Platform::Mathf::TruncateToInt(seconds / FixedStep::Seconds()), 0);
}

}  // namespace Gameplay

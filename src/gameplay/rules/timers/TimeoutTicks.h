#pragma once

#include <algorithm>

#include "flight/FixedStep.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

// Converts real time to ticks, rounded down. The match's time scale has no influence on timeouts.
inline int32_t TimeoutTicks(float seconds) {
    return std::max(Platform::Mathf::TruncateToInt(seconds / FixedStep::Seconds()), 0);
}

}  // namespace Gameplay

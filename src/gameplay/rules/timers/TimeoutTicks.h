#pragma once

#include <algorithm>

#include "flight/FixedStep.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

// Time-outs last their seconds of real time, whatever the time scale of the match, and never longer.
inline int32_t TimeoutTicks(float seconds) {
    return std::max(Platform::Mathf::TruncateToInt(seconds / FixedStep::Seconds()), 0);
}

}  // namespace Gameplay

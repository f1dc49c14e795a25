#pragma once

#include "platform/loop/Time.h"

namespace Gameplay {

// Returns the time since the match's latest fixed step, as a fraction of a step. Views use it to interpolate between
// two steps.
inline float FrameFraction(const Platform::Time& time) {
    return static_cast<float>((time.time - time.fixedTime) / time.fixedDeltaTime);
}

}  // namespace Gameplay

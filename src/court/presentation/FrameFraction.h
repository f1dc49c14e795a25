#pragma once

#include "platform/loop/Time.h"

namespace Gameplay {

// Returns the time since the simulation's latest fixed step, as a fraction of a step. This value is used to draw
// objects between their positions in two steps.
inline float FrameFraction(const Platform::Time& time) {
    return static_cast<float>((time.time - time.fixedTime) / time.fixedDeltaTime);
}

}  // namespace Gameplay

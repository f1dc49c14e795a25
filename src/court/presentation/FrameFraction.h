#pragma once

#include "platform/loop/Time.h"

namespace Gameplay {

// How far a frame lies behind the match's latest step, in steps. What is drawn moves on by that much.
inline float FrameFraction(const Platform::Time& time) {
    return static_cast<float>((time.time - time.fixedTime) / time.fixedDeltaTime);
}

}  // namespace Gameplay

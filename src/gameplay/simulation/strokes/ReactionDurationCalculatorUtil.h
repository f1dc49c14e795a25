#pragma once

#include "platform/math/Mathf.h"

namespace Gameplay::ReactionDurationCalculatorUtil {

// Returns how many ticks players spend showing their joy or disappointment after a point.
inline int32_t GetCelebrationTickDuration(float unscaledFixedDeltaTime) {
    constexpr float CelebrationDuration = 0.9666667f;
    return Platform::Mathf::RoundToInt(CelebrationDuration / unscaledFixedDeltaTime);
}

}  // namespace Gameplay::ReactionDurationCalculatorUtil

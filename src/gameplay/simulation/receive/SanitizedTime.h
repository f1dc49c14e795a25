#pragma once

#include "platform/math/Mathf.h"

// Receivers look ahead in unscaled time. What they find, in the match's own.
namespace Gameplay {

inline int32_t SanitizeTicks(float timeScaleFactor, int32_t ticks) {
    return ticks < 0 ? -1 : Platform::Mathf::RoundToInt(static_cast<float>(ticks) / timeScaleFactor);
}
inline float SanitizeTime(float timeScaleFactor, float time) { return time / timeScaleFactor; }

}  // namespace Gameplay

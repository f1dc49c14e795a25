#pragma once

#include "platform/math/Mathf.h"

// The look-ahead simulation runs at normal speed. These functions convert its results to the match's time scale.
namespace Gameplay {

inline int32_t SanitizeTicks(float timeScaleFactor, int32_t ticks) {
    return ticks < 0 ? -1 : Platform::Mathf::RoundToInt(static_cast<float>(ticks) / timeScaleFactor);
}
inline float SanitizeTime(float timeScaleFactor, float time) { return time / timeScaleFactor; }

}  // namespace Gameplay

#pragma once

#include "platform/math/Mathf.h"

// Functions that convert times from the look-ahead simulation to the match's time scale, because the look-ahead
// simulation always runs at normal speed.
namespace Gameplay {

inline int32_t SanitizeTicks(float timeScaleFactor, int32_t ticks) {
    return ticks < 0 ? -1 : Platform::Mathf::RoundToInt(static_cast<float>(ticks) / timeScaleFactor);
}
inline float SanitizeTime(float timeScaleFactor, float time) { return time / timeScaleFactor; }

}  // namespace Gameplay

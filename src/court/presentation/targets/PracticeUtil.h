#pragma once

#include "ecs/components/PracticeTypes.h"
#include "platform/math/Color.h"

// Functions that return the points, texts and colours for strokes and targets in practice. Texts are returned as
// translation keys.
namespace Gameplay::PracticeUtil {

inline constexpr int32_t LevelCount = 4;  // the levels of targets go from 0 to 3

// `normalizedSpeed` is the speed of the swipe, from 0 to 1.
StrokeStrength GetStrokeStrength(float normalizedSpeed);
constexpr int32_t GetPointsMultiplier(StrokeStrength strength) { return static_cast<int32_t>(strength); }
constexpr bool IsStrongShot(StrokeStrength strength) { return strength == StrokeStrength::Strong; }
const char* GetStrokeSpeedMessageKey(StrokeStrength strength);
Platform::Color GetMessageColor(StrokeStrength strength);

// In the functions below, `points` are the target's base points, without the multiplier for strong strokes.
int32_t GetLevelByPoints(int32_t points);
const char* GetPointsMessageKeyByLevel(int32_t level);
const char* GetPointsMessageKey(int32_t points);
Platform::Color GetMessageColorByLevel(int32_t level);
Platform::Color GetPointsMessageColor(int32_t points);

}  // namespace Gameplay::PracticeUtil

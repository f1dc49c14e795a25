#pragma once

#include "ecs/components/PracticeTypes.h"
#include "platform/math/Color.h"

// What a stroke and a target are worth in practice. Texts are given by their keys.
namespace Gameplay::PracticeUtil {

inline constexpr int32_t LevelCount = 4;  // levels grade the targets, from 0

// From the aim's normalised swipe speed.
StrokeStrength GetStrokeStrength(float normalizedSpeed);
constexpr int32_t GetPointsMultiplier(StrokeStrength strength) { return static_cast<int32_t>(strength); }
constexpr bool IsStrongShot(StrokeStrength strength) { return strength == StrokeStrength::Strong; }
const char* GetStrokeSpeedMessageKey(StrokeStrength strength);
Platform::Color GetMessageColor(StrokeStrength strength);

// By the target's own points, never by those that were multiplied.
int32_t GetLevelByPoints(int32_t points);
const char* GetPointsMessageKeyByLevel(int32_t level);
const char* GetPointsMessageKey(int32_t points);
Platform::Color GetMessageColorByLevel(int32_t level);
Platform::Color GetPointsMessageColor(int32_t points);

}  // namespace Gameplay::PracticeUtil

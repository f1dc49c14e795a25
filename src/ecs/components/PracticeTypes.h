#pragma once

#include <cstdint>

namespace Gameplay {

// What it means to land on a target on the ground: nothing, points, or a miss.
enum class GroundTargetType : int32_t { Trigger, Score, Out };

namespace PracticeUtil {

// The number is what a stroke's points are multiplied by.
enum class StrokeStrength : int32_t { Weak = 1, Regular, Strong };

}  // namespace PracticeUtil

}  // namespace Gameplay

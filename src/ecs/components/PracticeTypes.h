#pragma once

#include <cstdint>

namespace Gameplay {

// The kinds of areas on the ground that detect where a ball lands. Only Score gives points; Out is beside the court.
enum class GroundTargetType : int32_t { Trigger, Score, Out };

namespace PracticeUtil {

// The value multiplies the points that a stroke gives.
enum class StrokeStrength : int32_t { Weak = 1, Regular, Strong };

}  // namespace PracticeUtil

}  // namespace Gameplay

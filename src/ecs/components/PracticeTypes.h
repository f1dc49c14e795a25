#pragma once

#include <cstdint>

namespace Gameplay {

// The kinds of areas on the ground that detect where a ball lands in practice. Only Score areas give points. Out areas
// are outside the court.
enum class GroundTargetType : int32_t { Trigger, Score, Out };

namespace PracticeUtil {

// How hard a practice stroke was. The player's points for the stroke are multiplied by this value.
enum class StrokeStrength : int32_t { Weak = 1, Regular, Strong };

}  // namespace PracticeUtil

}  // namespace Gameplay

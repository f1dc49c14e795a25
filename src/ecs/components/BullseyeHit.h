#pragma once

#include <cstdint>

namespace Gameplay {

// How a shot at the bullseye target ended, and which ring it hit.
enum class HitResulType : int32_t { NoStroke, Hit, Miss };
enum class HitTargetType : int32_t { NoHit, TargetA, TargetB, TargetC, TargetPractice };

}  // namespace Gameplay

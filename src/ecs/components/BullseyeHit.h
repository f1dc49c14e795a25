#pragma once

#include <cstdint>

namespace Gameplay {

// What happened to a ball in a Bullseye match, and which ring of a target it hit.
enum class HitResulType : int32_t { NoStroke, Hit, Miss };
enum class HitTargetType : int32_t { NoHit, TargetA, TargetB, TargetC, TargetPractice };

}  // namespace Gameplay

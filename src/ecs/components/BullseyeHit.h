#pragma once

#include <cstdint>

namespace Gameplay {

// The result of a ball in a Bullseye match, and the ring of the target that it hit.
enum class HitResulType : int32_t { NoStroke, Hit, Miss };
enum class HitTargetType : int32_t { NoHit, TargetA, TargetB, TargetC, TargetPractice };

}  // namespace Gameplay

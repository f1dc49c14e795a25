#pragma once

#include <cstdint>

namespace Gameplay {

// In a Bullseye match, players score points by hitting a target with three rings. HitResulType is the result of one
// ball, and HitTargetType the ring that the ball hit.
enum class HitResulType : int32_t { NoStroke, Hit, Miss };
enum class HitTargetType : int32_t { NoHit, TargetA, TargetB, TargetC, TargetPractice };

}  // namespace Gameplay

#pragma once

#include <cstdint>

namespace Gameplay {

// How bright a trail a ball draws.
enum class BallTrailForce : int32_t { None, Weak, Medium, Strong, SuperStrong, Special };

}  // namespace Gameplay

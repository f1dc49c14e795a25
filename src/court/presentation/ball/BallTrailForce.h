#pragma once

#include <cstdint>

namespace Gameplay {

// How bright the ball's trail is.
enum class BallTrailForce : int32_t { None, Weak, Medium, Strong, SuperStrong, Special };

}  // namespace Gameplay

#pragma once

#include <cstdint>

namespace Gameplay {

// The brightness of the ball's trail. Harder strokes leave a brighter trail.
enum class BallTrailForce : int32_t { None, Weak, Medium, Strong, SuperStrong, Special };

}  // namespace Gameplay

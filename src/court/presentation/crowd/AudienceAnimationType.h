#pragma once

#include <cstdint>

namespace Arenas {

// The animations of the spectators. They must be in the same order as the clips in the AnimationSheet.
enum class AudienceAnimationType : int32_t {
    Idle,
    Idle2,
    ClappingSit,
    ClappingStand,
    Leaning,
    Watching,
    Walking,
    WalkingPhone
};

}  // namespace Arenas

#pragma once

#include <cstdint>

namespace Arenas {

// The animations of spectators, in the order of the clips in an AnimationSheet.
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

#pragma once

#include <cstdint>

namespace Arenas {

// What spectators do: the tracks of their animation sheets.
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

#pragma once

#include <cstdint>

namespace Backend {

enum class MatchKind : int32_t { Tour, Friend, Tournament, Bullseye };

}  // namespace Backend

#pragma once

#include <cstdint>

namespace Gameplay {

enum class Team : int32_t { None, A, B };

// The end of the court on which a team plays: where z is negative, or where it's positive.
enum class HalfCourtSide : int32_t { Negative, Positive };

enum class CourtSide : int32_t { AdCourt, DeuceCourt };

}  // namespace Gameplay

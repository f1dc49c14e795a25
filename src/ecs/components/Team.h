#pragma once

#include <cstdint>

namespace Gameplay {

enum class Team : int32_t { None, A, B };

// Which end of the court a team plays from: where z is negative or positive.
enum class HalfCourtSide : int32_t { Negative, Positive };

enum class CourtSide : int32_t { AdCourt, DeuceCourt };

}  // namespace Gameplay

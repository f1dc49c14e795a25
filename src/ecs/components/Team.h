#pragma once

#include <cstdint>

namespace Gameplay {

enum class Team : int32_t { None, A, B };

// The half of the court on which a team plays: the one with negative or with positive z coordinates.
enum class HalfCourtSide : int32_t { Negative, Positive };

enum class CourtSide : int32_t { AdCourt, DeuceCourt };

}  // namespace Gameplay

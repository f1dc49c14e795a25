#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Adds the system that keeps labels next to their players on the screen, and the system that shows close-ups during
// official reviews.
void AddCourtFollowers(MatchPresentation& match);

}  // namespace Gameplay

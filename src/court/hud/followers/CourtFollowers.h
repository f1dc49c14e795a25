#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Adds the systems that keep labels next to their players on the screen, and that show close-ups during official
// reviews.
void AddCourtFollowers(MatchPresentation& match);

}  // namespace Gameplay

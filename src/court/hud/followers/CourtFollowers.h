#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Adds two systems: one keeps labels next to their players on the screen, and the other shows close-ups during official
// reviews.
void AddCourtFollowers(MatchPresentation& match);

}  // namespace Gameplay

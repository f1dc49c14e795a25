#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Lets the screen follow the court: labels go beside their players, and a close landing is shown from near.
void AddCourtFollowers(MatchPresentation& match);

}  // namespace Gameplay

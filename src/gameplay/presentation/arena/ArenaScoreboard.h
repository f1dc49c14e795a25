#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Lets the arena's own scoreboard tell of the match.
void AddArenaScoreboard(MatchPresentation& match);

}  // namespace Gameplay

#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Lets the arena's own scoreboard tell of the match.
void AddArenaScoreboard(MatchPresentation& match);
// On a phone what the screen says of the scores lies before that board, whose numbers would stick out below it.
void HideNumbersBehindScores(MatchPresentation& match);

}  // namespace Gameplay

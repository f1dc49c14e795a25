#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Makes the arena's scoreboard, if there is one, show the match's scores and the speed of serves.
void AddArenaScoreboard(MatchPresentation& match);
// Hides the numbers on the arena's scoreboard while the window is taller than wide. In such a window, the HUD's scores
// cover the scoreboard, but its numbers would stick out below the HUD.
void HideNumbersBehindScores(MatchPresentation& match);

}  // namespace Gameplay

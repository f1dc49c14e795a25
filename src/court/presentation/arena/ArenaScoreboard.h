#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Shows the match's scores and the speed of serves on the arena's scoreboard. Does nothing if the arena has no
// scoreboard.
void AddArenaScoreboard(MatchPresentation& match);
// Hides the numbers on the arena's scoreboard while the window is taller than wide. In such a window, the HUD's scores
// are drawn over the scoreboard, and its numbers would stick out below them.
void HideNumbersBehindScores(MatchPresentation& match);

}  // namespace Gameplay

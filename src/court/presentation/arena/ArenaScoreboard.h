#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Shows the match's scores and the speed of serves on the arena's scoreboard. Does nothing if the arena has no
// scoreboard.
void AddArenaScoreboard(MatchPresentation& match);
// Hides the numbers on the arena's scoreboard while the window is taller than wide. In such a window, the HUD's scores
// cover the upper part of the scoreboard, and the lower edges of its numbers would remain visible.
void HideNumbersBehindScores(MatchPresentation& match);

}  // namespace Gameplay

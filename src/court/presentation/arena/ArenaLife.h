#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Adds what surrounds the court: the arena's spectators and line referees, if it has any, and signs that show who
// serves and where the serve must land.
void AddArenaLife(MatchPresentation& match);
// Adds only the spectators. Don't call this together with AddArenaLife, which already adds them.
void AddAudience(MatchPresentation& match);

}  // namespace Gameplay

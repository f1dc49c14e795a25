#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Adds what surrounds the court: the arena's spectators and line referees, if it has any, and the marks that show who
// serves and where the serve must land.
void AddArenaLife(MatchPresentation& match);
// Adds only the spectators. Call either this function or AddArenaLife, which adds them, too.
void AddAudience(MatchPresentation& match);

}  // namespace Gameplay

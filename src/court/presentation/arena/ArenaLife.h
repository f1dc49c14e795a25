#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Adds everything around the court that follows the match: spectators and line referees, if the arena has them, and the
// marks that show who serves and where to.
void AddArenaLife(MatchPresentation& match);
// Adds only the spectators. AddArenaLife includes them.
void AddAudience(MatchPresentation& match);

}  // namespace Gameplay

#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Lets those around the court follow the match: line referees and spectators, as far as the arena has them. Shows who
// serves, and where to.
void AddArenaLife(MatchPresentation& match);
// The spectators alone.
void AddAudience(MatchPresentation& match);

}  // namespace Gameplay

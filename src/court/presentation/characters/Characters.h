#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// The players with all that they wear, and the systems that move them.
void AddCharacters(MatchPresentation& match);

}  // namespace Gameplay

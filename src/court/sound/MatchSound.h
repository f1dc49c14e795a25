#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Adds all sounds of a match. The ball, the characters and the arena must already exist, because they trigger some of
// the sounds.
void AddMatchSound(MatchPresentation& match);

}  // namespace Gameplay

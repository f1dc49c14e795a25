#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Names, points and calls as a plain text, until there is a HUD.
void AddPlainScore(MatchPresentation& match);

}  // namespace Gameplay

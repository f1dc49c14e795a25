#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// The rings that show how far strokes may stray, and the marks that warn of hard balls.
void AddAimVisuals(MatchPresentation& match);

}  // namespace Gameplay

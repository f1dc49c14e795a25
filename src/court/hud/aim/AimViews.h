#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Adds the rings that show how far strokes may miss their aim, and the marks that warn of difficult balls.
void AddAimVisuals(MatchPresentation& match);

}  // namespace Gameplay

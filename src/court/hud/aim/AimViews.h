#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Adds the rings that show how far a stroke can miss its target, and the exclamation marks that warn of difficult
// balls.
void AddAimVisuals(MatchPresentation& match);

}  // namespace Gameplay

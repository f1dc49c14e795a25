#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Adds the debug drawings that are enabled in a development build. Release builds have none.
void AddDebugDrawings(MatchPresentation& match);

}  // namespace Gameplay

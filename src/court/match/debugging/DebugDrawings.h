#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// What the switches of a development build ask to see of a match. A released one never does.
void AddDebugDrawings(MatchPresentation& match);

}  // namespace Gameplay

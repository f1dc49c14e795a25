#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Tells the player how hard each of his strokes was, and how fast the ball flies.
void AddStrokeSpeed(MatchPresentation& match);

}  // namespace Gameplay

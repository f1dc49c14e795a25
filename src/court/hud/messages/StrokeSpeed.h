#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Adds a gauge that shows the power of each of the player's strokes, together with the ball's speed.
void AddStrokeSpeed(MatchPresentation& match);

}  // namespace Gameplay

#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Shows the player how hard each of their strokes was, and how fast the ball is.
void AddStrokeSpeed(MatchPresentation& match);

}  // namespace Gameplay

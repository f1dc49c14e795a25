#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// The words beside both players that name their strokes and what their strings do. Comes after the screen.
void AddStrokeLabels(MatchPresentation& match);

}  // namespace Gameplay

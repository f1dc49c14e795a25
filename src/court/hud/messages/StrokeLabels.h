#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Adds the texts next to both players that name their strokes and the bonuses of their strings. The match's screen must
// already exist.
void AddStrokeLabels(MatchPresentation& match);

}  // namespace Gameplay

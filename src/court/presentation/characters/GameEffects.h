#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// What flies around each player: the flashes of his strokes, the dust of his feet, and drops when he tires.
void AddGameEffects(MatchPresentation& match);

}  // namespace Gameplay

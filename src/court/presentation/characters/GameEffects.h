#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Adds each player's particle effects: flashes at strokes, dust at the feet, and sweat when the player gets tired.
void AddGameEffects(MatchPresentation& match);

}  // namespace Gameplay

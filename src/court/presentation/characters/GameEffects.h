#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Adds each player's particle effects: flashes when they hit the ball, dust at the feet, and sweat when they get tired.
void AddGameEffects(MatchPresentation& match);

}  // namespace Gameplay

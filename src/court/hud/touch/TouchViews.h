#pragma once

#include "match/building/MatchPresentation.h"

// What answers the player's finger. Where nobody plays there is none of it.
namespace Gameplay {

// The line of his swipe.
void AddSwipeVisuals(MatchPresentation& match);
// Marks and lines for his taps.
void AddMoveVisuals(MatchPresentation& match);
// The gauges beside him and his opponent. They are there in replays, too.
void AddInputSpeedMeters(MatchPresentation& match);

}  // namespace Gameplay

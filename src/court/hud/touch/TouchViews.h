#pragma once

#include "match/building/MatchPresentation.h"

// Functions that add visual feedback for the player's touches. If nobody plays on this device, for example in a replay,
// only AddInputSpeedMeters() has an effect.
namespace Gameplay {

// Adds the line that follows a swipe, and the preview of the ball's path.
void AddSwipeVisuals(MatchPresentation& match);
// Adds the marks and lines that show where a tap sends the player.
void AddMoveVisuals(MatchPresentation& match);
// Adds a power gauge next to each player. Replays have these gauges, too.
void AddInputSpeedMeters(MatchPresentation& match);

}  // namespace Gameplay

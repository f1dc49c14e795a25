#pragma once

#include "match/building/MatchPresentation.h"

// Visual feedback for the player's touches. If nobody plays on this device, only the gauges are added.
namespace Gameplay {

// Adds the line that follows a swipe, and the preview of the ball's path.
void AddSwipeVisuals(MatchPresentation& match);
// Adds the marks and lines that show where a tap sends the player.
void AddMoveVisuals(MatchPresentation& match);
// Adds the power gauges next to both players. Replays have them, too.
void AddInputSpeedMeters(MatchPresentation& match);

}  // namespace Gameplay

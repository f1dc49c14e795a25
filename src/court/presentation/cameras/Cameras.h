#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// The camera that a match is seen through, and what moves it. Comes first among the parts.
void AddCameras(MatchPresentation& match);
// Films a single player, who never serves.
void AddPracticeCamera(MatchPresentation& match);
// Lets the camera keep the players in the picture, once they are there.
void ShowPlayersToCameras(MatchPresentation& match);
// Tells rigs that keep the opponent clear of the HUD how far up the screen its lower end is, from 0 to 1.
void UpdateCameraAngle(GameContext& game, float hudHeightRatio);

}  // namespace Gameplay

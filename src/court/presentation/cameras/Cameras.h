#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Adds the camera through which the match is seen, and the systems that move it. Must be the first presentation part of
// a match.
void AddCameras(MatchPresentation& match);
// Adds a camera for practice. It has no shots for serves, because the player never serves.
void AddPracticeCamera(MatchPresentation& match);
// Tells the cameras which players to keep in the picture. Call it once the players' characters exist.
void ShowPlayersToCameras(MatchPresentation& match);
// Tells the alternate rig how high the HUD's lower edge is on the screen, from 0 to 1, so that the HUD doesn't cover
// the opponent.
void UpdateCameraAngle(GameContext& game, float hudHeightRatio);

}  // namespace Gameplay

#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Adds the camera that films the match, and the systems that move it. Call this before adding any other part of the
// match's presentation.
void AddCameras(MatchPresentation& match);
// Adds the camera for practice. Leaves out the systems that prepare the camera for serves, because the player never
// serves.
void AddPracticeCamera(MatchPresentation& match);
// Tells the cameras which players to keep in view. Call this once the players' characters exist.
void ShowPlayersToCameras(MatchPresentation& match);
// Makes the alternate camera rig keep the opponent below the HUD. `hudHeightRatio` is the height of the HUD's lower
// edge on the screen, from 0 at the bottom to 1 at the top.
void UpdateCameraAngle(GameContext& game, float hudHeightRatio);

}  // namespace Gameplay

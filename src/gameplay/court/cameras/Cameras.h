#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// The camera that a match is seen through, and what moves it. Comes first among the parts.
void AddCameras(MatchPresentation& match);
// Lets it keep the players in the picture, once they are there.
void ShowPlayersToCameras(MatchPresentation& match);

}  // namespace Gameplay

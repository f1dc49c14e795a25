#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// What the players say to each other, in bubbles beside their heads. Comes after the screen and the characters.
void AddMatchTalk(MatchPresentation& match);

}  // namespace Gameplay

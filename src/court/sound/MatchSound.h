#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// What is heard of a match. After the ball, the characters and the arena, to which it listens.
void AddMatchSound(MatchPresentation& match);

}  // namespace Gameplay

#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// The ball with its trails, its marks on the court and the flashes of the strokes, and the systems that draw them.
// Needs the players' characters.
void AddBall(MatchPresentation& match);
// For a match in which nobody is far away.
void AddPracticeBall(MatchPresentation& match);

}  // namespace Gameplay

#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Adds the ball with its trails, its marks on the court and the flashes of strokes, and the systems that draw them. The
// players' characters must have been added before.
void AddBall(MatchPresentation& match);
// Adds the ball for practice, where there is no remote opponent whose delay must be hidden.
void AddPracticeBall(MatchPresentation& match);

}  // namespace Gameplay

#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Adds the ball with its trails, the marks that it leaves on the court, a flash for each stroke, and the systems that
// draw all this. Add the players' characters first.
void AddBall(MatchPresentation& match);
// Adds the ball for matches against a ball machine, such as practice and Bullseye. Unlike AddBall, this doesn't add
// systems that hide the network delay, because there is no remote opponent.
void AddPracticeBall(MatchPresentation& match);

}  // namespace Gameplay

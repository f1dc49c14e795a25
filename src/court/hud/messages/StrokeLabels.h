#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Adds the texts that appear next to both players during a stroke: what the player shouts, and the bonus from their
// racket string. Call this after the match's screen has been created.
void AddStrokeLabels(MatchPresentation& match);

}  // namespace Gameplay

#pragma once

#include "match/building/MatchPresentation.h"

// A match as simply as it can be shown: each part stands in until its package is there.
namespace Gameplay {

void AddPlainBall(MatchPresentation& match);

}  // namespace Gameplay

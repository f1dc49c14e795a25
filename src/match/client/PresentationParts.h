#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// What is seen and heard of a match between two players. Needs a Stage.
PresentationParts OnlineMatchParts();

}  // namespace Gameplay

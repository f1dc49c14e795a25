#pragma once

#include "court/hud/MatchHud.h"

namespace Gameplay {

// What is seen and heard of a match between two players. Needs a Stage.
PresentationParts OnlineMatchParts(const MatchHudServices& services);
// Of a new player's first matches, whose opponent has no ears.
PresentationParts LessonMatchParts(const MatchHudServices& services);
// Of whoever practises alone.
PresentationParts PracticeMatchParts();
// Of whoever plays the target event.
PresentationParts BullseyeMatchParts();

}  // namespace Gameplay

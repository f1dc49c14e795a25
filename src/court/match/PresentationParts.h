#pragma once

#include "court/hud/MatchHud.h"

namespace Gameplay {

// Returns the parts that show an online match between two players. All parts in this file need an engine with a
// Platform::Stage.
PresentationParts OnlineMatchParts(const MatchHudServices& services);
// Returns the parts that show a tutorial match. There is no emoji panel, because the opponent is a bot.
PresentationParts LessonMatchParts(const MatchHudServices& services);
// Returns the parts that show practice with a ball machine.
PresentationParts PracticeMatchParts();
// Returns the parts that show a match of the Bullseye event.
PresentationParts BullseyeMatchParts();

}  // namespace Gameplay

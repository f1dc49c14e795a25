#pragma once

#include "court/hud/MatchHud.h"

namespace Gameplay {

// Returns everything that an online match shows and plays, such as cameras, characters, HUD and sound, as a list of
// functions that add it to the match. All lists in this file need an engine with a Platform::Stage.
PresentationParts OnlineMatchParts(const MatchHudServices& services);
// Returns the parts of a tutorial match. Players can't send emoji, because the opponent is a bot.
PresentationParts LessonMatchParts(const MatchHudServices& services);
// Returns the parts of a practice session with a ball machine.
PresentationParts PracticeMatchParts();
// Returns the parts of a match in the Bullseye event, in which players aim at targets.
PresentationParts BullseyeMatchParts();

}  // namespace Gameplay

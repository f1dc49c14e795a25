#pragma once

#include "court/hud/MatchHud.h"

namespace Gameplay {

// Returns everything that players see and hear in an online match, such as the cameras, characters, HUD and sounds.
// Each element of the list is a function that adds one feature to the match. All functions in this file need an engine
// with a Platform::Stage.
PresentationParts OnlineMatchParts(const MatchHudServices& services);
// Returns what players see and hear in a tutorial match. They can't send emoji there, because their opponent is a bot.
PresentationParts LessonMatchParts(const MatchHudServices& services);
// Returns what players see and hear in all kinds of practice, such as the characters and the sounds. Practice() adds
// the ball machine and the exercise.
PresentationParts PracticeMatchParts();
// Returns what players see and hear in the Bullseye event, in which they aim at targets. Bullseye() adds the rest: the
// ball machine, the targets and the rounds.
PresentationParts BullseyeMatchParts();

}  // namespace Gameplay

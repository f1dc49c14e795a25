#pragma once

#include "court/hud/MatchHud.h"

namespace Gameplay {

// Returns the functions that add what players see and hear in an online match, such as the cameras, characters, HUD and
// sounds. Each function adds one feature. All functions in this file need an engine with a Platform::Stage.
PresentationParts OnlineMatchParts(const MatchHudServices& services);
// Like OnlineMatchParts(), but for tutorial matches. They don't open with a close-up of the opponent, and players can't
// send emoji, because their opponent is a bot.
PresentationParts LessonMatchParts(const MatchHudServices& services);
// Returns the functions that add what all kinds of practice have in common, such as the characters and the sounds.
// Practice() adds the ball machine and the exercise.
PresentationParts PracticeMatchParts();
// Returns the functions that add the basic parts of a match of the Bullseye event, such as the characters and the
// sounds. In this event, players aim at targets. Bullseye() adds the rest, such as the targets, the ball machine and
// the HUD.
PresentationParts BullseyeMatchParts();

}  // namespace Gameplay

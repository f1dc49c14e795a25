#pragma once

#include "core/util/Localization.h"
#include "match/building/MatchPresentation.h"

namespace Gameplay {

class ECSBullseyeClientStateSystem;

// Returns a function that adds the targets, the ball machine, the screen and the game flow to a Bullseye match. This
// function calls takeConnection with the system that handles the match server's messages. The match world owns that
// system. The texts must outlive the match world.
PresentationPart Bullseye(const Marrowvale::Localization& texts,
                          std::function<void(ECSBullseyeClientStateSystem&)> takeConnection);

}  // namespace Gameplay

#pragma once

#include "core/util/Localization.h"
#include "match/building/MatchPresentation.h"

namespace Gameplay {

class ECSBullseyeClientStateSystem;

// Adds the targets, the ball machine, the screen and the game flow of a Bullseye match. Calls takeConnection with the
// system that handles the match server's messages. This system is destroyed with the match world. The texts must
// outlive that world.
PresentationPart Bullseye(const Marrowvale::Localization& texts,
                          std::function<void(ECSBullseyeClientStateSystem&)> takeConnection);

}  // namespace Gameplay

#pragma once

#include "core/util/Localization.h"
#include "match/building/MatchPresentation.h"

namespace Gameplay {

class ECSBullseyeClientStateSystem;

// The targets, the machine, the screen and the course of a target game. What takes the connection to its server is
// handed over when the world is put together, and goes with it. The texts must outlive the world.
PresentationPart Bullseye(const Marrowvale::Localization& texts,
                          std::function<void(ECSBullseyeClientStateSystem&)> takeConnection);

}  // namespace Gameplay

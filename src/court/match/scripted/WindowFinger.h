#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// A ScriptedSwiper plays for the player: what he does arrives at the window as that of a finger would, so
// that it goes the same way through interface and gestures.
void AddScriptedFinger(MatchPresentation& match, int32_t seed);

}  // namespace Gameplay

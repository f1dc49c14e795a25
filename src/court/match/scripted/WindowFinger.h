#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Lets a ScriptedSwiper play instead of the user. The swiper's touches are sent to the window, so that they pass
// through the UI and gesture recognition like real ones.
void AddScriptedFinger(MatchPresentation& match, int32_t seed);

}  // namespace Gameplay

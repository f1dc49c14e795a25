#pragma once

#include <functional>

#include "match/building/MatchBelongings.h"

namespace Gameplay {

// Calls `arrange` now, and again whenever the window changes between wide and tall. Use it for objects whose place
// depends on the window's shape.
void ArrangeForWindow(MatchBelongings& match, const std::function<void(bool isWide)>& arrange);

}  // namespace Gameplay

#pragma once

#include <functional>

#include "match/building/MatchBelongings.h"

namespace Gameplay {

// Calls `arrange` now, and again whenever the window changes from wide to tall or from tall to wide. Use this for
// objects that belong in different places in wide and tall windows.
void ArrangeForWindow(MatchBelongings& match, const std::function<void(bool isWide)>& arrange);

}  // namespace Gameplay

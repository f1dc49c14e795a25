#pragma once

#include <functional>

#include "match/building/MatchBelongings.h"

namespace Gameplay {

// For what stands elsewhere in a window that is wider than high: calls back at once, and whenever the window turns.
void ArrangeForWindow(MatchBelongings& match, const std::function<void(bool isWide)>& arrange);

}  // namespace Gameplay

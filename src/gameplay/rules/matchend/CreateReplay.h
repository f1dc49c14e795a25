#pragma once

#include <vector>

#include "ecs/generated/HistoryContext.h"
#include "net/replay/ReplayInput.h"

namespace Gameplay {

// Returns all inputs that a match server's world has simulated so far, sorted by tick. Inputs of the same tick stay in
// the order in which they were simulated.
std::vector<ReplayInput> CreateReplay(const HistoryContext& history);

}  // namespace Gameplay

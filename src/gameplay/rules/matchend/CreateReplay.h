#pragma once

#include <vector>

#include "ecs/generated/HistoryContext.h"
#include "net/replay/ReplayInput.h"

namespace Gameplay {

// The inputs that a server's world has simulated so far, in the order of their ticks and, within a tick, as
// they were simulated.
std::vector<ReplayInput> CreateReplay(const HistoryContext& history);

}  // namespace Gameplay

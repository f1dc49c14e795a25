#pragma once

#include <memory>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// The private world in which a match tries out how its players and its ball go on. The match set-up fills both
// members, the systems last: they are built over this wrapper and read it only when a receive is decided, which
// never happens in here. Whoever uses the world resets it before and after.
struct ReceiveStrategyWrapper {
    std::unique_ptr<ECSTennisContexts> Contexts;
    std::unique_ptr<Feature> Systems;
};

}  // namespace Gameplay

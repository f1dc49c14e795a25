#pragma once

#include <memory>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// The look-ahead world: a private copy of the match, in which its players and ball are simulated in advance. Reset the
// contexts before and after each use.
//
// Create `Contexts` before `Systems`, because the systems refer to the contexts. The systems also get a reference to
// this wrapper, but never use it, because nobody receives a ball in the look-ahead world.
struct ReceiveStrategyWrapper {
    std::unique_ptr<ECSTennisContexts> Contexts;
    std::unique_ptr<Feature> Systems;
};

}  // namespace Gameplay

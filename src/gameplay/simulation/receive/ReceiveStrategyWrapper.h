#pragma once

#include <memory>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// The look-ahead world, in which a match simulates its players and ball in advance. The match setup creates both
// members, `Systems` last, because these systems keep a reference to this wrapper. They never use it, since no ball is
// received in the look-ahead world. Reset the contexts before and after each use.
struct ReceiveStrategyWrapper {
    std::unique_ptr<ECSTennisContexts> Contexts;
    std::unique_ptr<Feature> Systems;
};

}  // namespace Gameplay

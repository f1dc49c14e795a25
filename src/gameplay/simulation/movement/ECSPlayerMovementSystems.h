#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Runs all systems that move the players, for one step.
class ECSPlayerMovementSystems final : public Feature {
public:
    ECSPlayerMovementSystems(const GameConfig& config, Contexts& contexts);
};

}  // namespace Gameplay

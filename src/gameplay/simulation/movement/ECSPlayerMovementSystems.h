#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// All systems that move the players. They run once for each simulated tick.
class ECSPlayerMovementSystems final : public Feature {
public:
    ECSPlayerMovementSystems(const GameConfig& config, Contexts& contexts);
};

}  // namespace Gameplay

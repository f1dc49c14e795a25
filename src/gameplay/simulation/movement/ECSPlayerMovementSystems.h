#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// One step of everything that makes players run.
class ECSPlayerMovementSystems final : public Feature {
public:
    ECSPlayerMovementSystems(const GameConfig& config, Contexts& contexts);
};

}  // namespace Gameplay

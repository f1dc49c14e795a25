#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

class ECSRecoverSystems final : public Feature {
public:
    ECSRecoverSystems(const GameConfig& config, Contexts& contexts);
};

}  // namespace Gameplay

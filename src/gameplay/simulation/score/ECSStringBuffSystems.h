/*
 * Declares two features, so that the caller can schedule the removal of old string bonuses apart
 * from the granting of new ones.
 */
#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

class ECSStringBuffResetSystems final : public Feature {
public:
    explicit ECSStringBuffResetSystems(Contexts& contexts);
};

class ECSStringBuffSystems final : public Feature {
public:
    ECSStringBuffSystems(Contexts& contexts, const GameConfig& config);
};

}  // namespace Gameplay

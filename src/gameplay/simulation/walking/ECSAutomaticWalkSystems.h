/*
 * Groups the systems that plan and start automatic walks. They keep references to config, so it
 * must outlive them.
 */
#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

class ECSAutomaticWalkSystems final : public Feature {
public:
    ECSAutomaticWalkSystems(const GameConfig& config, Contexts& contexts);
};

}  // namespace Gameplay

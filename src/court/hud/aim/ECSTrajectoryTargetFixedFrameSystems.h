#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

class ECSLocalPlayerErrorVisualSystems final : public Feature {
public:
    ECSLocalPlayerErrorVisualSystems(Contexts& contexts, const GameConfig& config);
};

// The systems for error rings and exclamation marks that run in each step of a match.
class ECSTrajectoryTargetFixedFrameSystems final : public Feature {
public:
    ECSTrajectoryTargetFixedFrameSystems(Contexts& contexts, const GameConfig& config);
};

}  // namespace Gameplay

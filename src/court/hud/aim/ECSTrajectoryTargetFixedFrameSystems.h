#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

class ECSLocalPlayerErrorVisualSystems final : public Feature {
public:
    ECSLocalPlayerErrorVisualSystems(Contexts& contexts, const GameConfig& config);
};

// Updates the error rings and exclamation marks in each step of a match. An error ring shows how far a stroke can miss
// its target.
class ECSTrajectoryTargetFixedFrameSystems final : public Feature {
public:
    ECSTrajectoryTargetFixedFrameSystems(Contexts& contexts, const GameConfig& config);
};

}  // namespace Gameplay

#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

class ECSLocalPlayerErrorVisualSystems final : public Feature {
public:
    ECSLocalPlayerErrorVisualSystems(Contexts& contexts, const GameConfig& config);
};

// All that shows in the steps of a match how far strokes may stray.
class ECSTrajectoryTargetFixedFrameSystems final : public Feature {
public:
    ECSTrajectoryTargetFixedFrameSystems(Contexts& contexts, const GameConfig& config);
};

}  // namespace Gameplay

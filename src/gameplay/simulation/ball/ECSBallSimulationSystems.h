#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Simulates the ball for one step: its flight, the toss of a serve, and strokes. Also rates how easy the ball is to
// play.
class ECSBallSimulationSystems final : public Feature {
public:
    ECSBallSimulationSystems(Contexts& contexts, const GameConfig& config);
};

}  // namespace Gameplay

#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Simulates one step of the ball: its flight, the toss of a serve, and strokes. Also calculates how easy the ball is to
// strike.
class ECSBallSimulationSystems final : public Feature {
public:
    ECSBallSimulationSystems(Contexts& contexts, const GameConfig& config);
};

}  // namespace Gameplay

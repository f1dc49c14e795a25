#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Moves the ball one step: along its flight, out of the server's hands, off a racket.
class ECSBallSimulationSystems final : public Feature {
public:
    ECSBallSimulationSystems(Contexts& contexts, const GameConfig& config);
};

}  // namespace Gameplay

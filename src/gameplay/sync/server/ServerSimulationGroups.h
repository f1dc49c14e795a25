#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;
struct ReceiveStrategyWrapper;

// One tick of a player whom the server brings up to his inputs, and of the ball when he plays it.
class ECSServerSimulationSystems final : public Feature {
public:
    ECSServerSimulationSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead);
};

// One tick of a player or the ball alone, for what a client may see by now.
class ECSServerPlayerSimulationSystems final : public Feature {
public:
    ECSServerPlayerSimulationSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead);
};

class ECSServerBallSimulationSystems final : public Feature {
public:
    ECSServerBallSimulationSystems(Contexts& contexts, const GameConfig& config);
};

}  // namespace Gameplay

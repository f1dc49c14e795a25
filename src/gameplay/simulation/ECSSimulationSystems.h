#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;
struct ReceiveStrategyWrapper;

// Simulates one step of a match from its inputs: first the players, then the ball. Client and server run the same
// systems in the same order, and so does lookAhead, the private world in which receivers try out where to meet the
// ball. lookAhead may be incomplete during construction, because it's only read when a player receives a ball.
class ECSSimulationSystems final : public Feature {
public:
    ECSSimulationSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead);
};

// Simulates one step of practice. The caller adds the ball machine's systems, which run afterwards.
class ECSPracticeSimulationSystems final : public Feature {
public:
    ECSPracticeSimulationSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead);
};

class ECSPlayerSimulationSystems final : public Feature {
public:
    ECSPlayerSimulationSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead);
};

}  // namespace Gameplay

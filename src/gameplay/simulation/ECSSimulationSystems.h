#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;
struct ReceiveStrategyWrapper;

// One step of a match from its inputs: the players first, then the ball. Client and server run the same
// systems in the same order, and so does the world in which receivers look ahead; that one holds these
// systems itself and is read only when a receive is decided.
class ECSSimulationSystems final : public Feature {
public:
    ECSSimulationSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead);
};

// The same in practice, where the ball machine plays last: its owner adds it.
class ECSPracticeSimulationSystems final : public Feature {
public:
    ECSPracticeSimulationSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead);
};

class ECSPlayerSimulationSystems final : public Feature {
public:
    ECSPlayerSimulationSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead);
};

}  // namespace Gameplay

#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;
struct ReceiveStrategyWrapper;

// The systems that simulate one step of a match: first the players, then the ball. Client and server run the same
// systems in the same order.
//
// `lookAhead` is a second world with the same systems, in which the match tries out where a receiver could meet the
// ball. This world may still be incomplete when the constructor runs, because it isn't used until a player receives a
// ball.
class ECSSimulationSystems final : public Feature {
public:
    ECSSimulationSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead);
};

// The systems that simulate one step of a practice match. The caller adds the ball machine's systems, which must run
// after these.
class ECSPracticeSimulationSystems final : public Feature {
public:
    ECSPracticeSimulationSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead);
};

class ECSPlayerSimulationSystems final : public Feature {
public:
    ECSPlayerSimulationSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead);
};

}  // namespace Gameplay

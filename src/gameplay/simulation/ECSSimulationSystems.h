#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;
struct ReceiveStrategyWrapper;

// The systems that simulate one step of a match: first the players, then the ball. Client and server run the same
// systems in the same order.
//
// `lookAhead` is a separate world with the same systems. When a player receives a ball, the match uses it to simulate
// in advance where the player could strike this ball. It isn't needed before that, so it may still be incomplete during
// construction.
class ECSSimulationSystems final : public Feature {
public:
    ECSSimulationSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead);
};

// The systems that simulate one step of a practice match against a ball machine. The caller must add the ball machine's
// own systems after them.
class ECSPracticeSimulationSystems final : public Feature {
public:
    ECSPracticeSimulationSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead);
};

class ECSPlayerSimulationSystems final : public Feature {
public:
    ECSPlayerSimulationSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead);
};

}  // namespace Gameplay

#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;
struct ReceiveStrategyWrapper;

// Simulates one tick of a player who is advancing to the tick of an input. If this player is playing the ball,
// simulates the ball, too.
class ECSServerSimulationSystems final : public Feature {
public:
    ECSServerSimulationSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead);
};

// The next two classes simulate one tick of only a player, or of only the ball. They are used to find out what a client
// sees at its own tick, which is ahead of the match server's.
class ECSServerPlayerSimulationSystems final : public Feature {
public:
    ECSServerPlayerSimulationSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead);
};

class ECSServerBallSimulationSystems final : public Feature {
public:
    ECSServerBallSimulationSystems(Contexts& contexts, const GameConfig& config);
};

}  // namespace Gameplay

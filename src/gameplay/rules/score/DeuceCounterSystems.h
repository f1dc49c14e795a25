#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// Counts the steps in which a called point is shown at deuce, which means that each team needs two more points to reach
// PointsToWinGame. The count restarts at 0 in each rally. The client's match sounds depend on it.

namespace Gameplay {

class ECSDeuceCounterResetSystem final : public Ecs::IExecuteSystem {
public:
    ECSDeuceCounterResetSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& startedRallies;
    const Ecs::Group<GameEntity>& counters;
};

class ECSDeuceCounterSystem final : public Ecs::IExecuteSystem {
public:
    ECSDeuceCounterSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& points;
    const Ecs::Group<GameEntity>& counters;
};

class ECSDeuceCounterSystems final : public Feature {
public:
    explicit ECSDeuceCounterSystems(Contexts& contexts);
};

}  // namespace Gameplay

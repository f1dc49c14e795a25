#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// How long the score has stood at deuce since the rally began, for a client's commentary.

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

#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// When the pause after a fault, let or point is over, these systems start the next serve or end the game.

namespace Gameplay {

// After a fault or a let, gives the same player another serve.
class ECSEndServeSystem final : public Ecs::IExecuteSystem {
public:
    ECSEndServeSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& endedServes;
    const Ecs::Group<GameEntity>& servers;
};

// After a point, starts the next rally or ends the game.
class ECSEndRallySystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSEndRallySystem(GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& endedRallies;
};

}  // namespace Gameplay

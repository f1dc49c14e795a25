#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// When the pause behind a call is over, the next serve or the end of the game follows.

namespace Gameplay {

// After a fault or a let the same player serves again.
class ECSEndServeSystem final : public Ecs::IExecuteSystem {
public:
    ECSEndServeSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& endedServes;
    const Ecs::Group<GameEntity>& servers;
};

// After a point the next one begins, unless it was the last.
class ECSEndRallySystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSEndRallySystem(GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameStateEntity>& endedRallies;
};

}  // namespace Gameplay

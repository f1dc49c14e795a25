#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Counts down the last seconds in which the player must serve.
class ECSServeCountdownVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSServeCountdownVisualSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameStateEntity>& serves;
    const Ecs::Group<GameEntity>& timers;
};

}  // namespace Gameplay

#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Shows a countdown during the last seconds that the player has for their serve.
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

#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Stops the players when the match has ended.
class ECSPlayerEndMatchMovementSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerEndMatchMovementSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& moving;
    const Ecs::Group<GameStateEntity>& endedGames;
};

}  // namespace Gameplay

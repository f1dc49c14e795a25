#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Without an opponent and without a score the areas of the court are always those of a rally.
class ECSBullseyeInboundsUpdateSystem final : public Ecs::IExecuteSystem {
public:
    ECSBullseyeInboundsUpdateSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    GameStateContext& gameState;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>& courts;
};

}  // namespace Gameplay

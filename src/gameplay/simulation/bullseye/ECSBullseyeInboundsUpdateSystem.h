#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Updates where the player may walk and where shots must land. These are always the areas of a rally, because nobody
// serves in Bullseye.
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

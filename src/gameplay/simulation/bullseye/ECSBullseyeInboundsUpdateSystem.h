#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Updates the areas where the player may walk and where their shots must land. Always uses the areas of a rally,
// because nobody serves in a Bullseye match.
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

#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/math/Rect.h"

namespace Gameplay {

// Updates the areas where each player is allowed to walk and where their shots must land. These areas depend on the
// score and on who serves.
class ECSInboundsUpdateSystem : public Ecs::IExecuteSystem {
public:
    ECSInboundsUpdateSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

    static Platform::Rect GetInboundsArea(const GameStateEntity& gameState, const GameEntity& player);
    Platform::Rect GetWalkableArea(const GameStateEntity& gameState, const GameEntity& player) const;

private:
    GameContext& game;
    GameStateContext& gameState;
    const Ecs::Group<GameStateEntity>& scores;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay

#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Shows the players walking back to their positions for the repeated serve, after a fault or let. Only the visuals
// walk; the simulation moves the players when the serve starts.
class ECSWalkBackVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSWalkBackVisualSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>&repeatedServes, &matches;
};

}  // namespace Gameplay

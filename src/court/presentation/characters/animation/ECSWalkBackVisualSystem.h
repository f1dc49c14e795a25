#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// After a fault or let, shows the players walking back to their positions for the repeated serve. Only the visible
// characters walk; the simulated players move when the serve starts.
class ECSWalkBackVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSWalkBackVisualSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>&repeatedServes, &matches;
};

}  // namespace Gameplay

#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// After a fault or a let, players are seen to walk back to where the serve begins once more. The match itself puts them
// there as it does.
class ECSWalkBackVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSWalkBackVisualSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>&repeatedServes, &matches;
};

}  // namespace Gameplay

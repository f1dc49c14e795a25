#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Starts the movements that players requested in this tick. If a player has several move inputs, the last one wins.
class ECSMoveSystem final : public Ecs::IExecuteSystem {
public:
    ECSMoveSystem(InputContext& input, GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    void Move(GameEntity& player, Platform::Vector3 target) const;

    InputContext& input;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameStateEntity>& rules;
};

}  // namespace Gameplay

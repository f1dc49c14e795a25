#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Sends players where their move inputs of this tick say. The last input wins.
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

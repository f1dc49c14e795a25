#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Removes a player's buffs from the previous stroke when they start to receive the next ball.
class ECSStringBuffResetOnReceive final : public Ecs::IExecuteSystem {
public:
    ECSStringBuffResetOnReceive(GameContext& game, InputContext& input);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<InputEntity>& receives;
};

}  // namespace Gameplay

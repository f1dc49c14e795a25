#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Removes the bonuses that the racket string gave to a player's previous stroke when the player starts to receive the
// next ball.
class ECSStringBuffResetOnReceive final : public Ecs::IExecuteSystem {
public:
    ECSStringBuffResetOnReceive(GameContext& game, InputContext& input);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<InputEntity>& receives;
};

}  // namespace Gameplay

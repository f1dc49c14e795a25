#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// When a player starts to receive the next ball, removes the bonuses that their racket string gave to the previous
// stroke.
class ECSStringBuffResetOnReceive final : public Ecs::IExecuteSystem {
public:
    ECSStringBuffResetOnReceive(GameContext& game, InputContext& input);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<InputEntity>& receives;
};

}  // namespace Gameplay

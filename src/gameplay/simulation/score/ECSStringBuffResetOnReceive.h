#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// A player's buffs last from one receive to the next.
class ECSStringBuffResetOnReceive final : public Ecs::IExecuteSystem {
public:
    ECSStringBuffResetOnReceive(GameContext& game, InputContext& input);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<InputEntity>& receives;
};

}  // namespace Gameplay

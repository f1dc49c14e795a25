#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Remembers where the receiver comes from: after his stroke he drifts on that way.
class ECSPlayerRecoverMovementCreateSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerRecoverMovementCreateSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<InputEntity>& receives;
};

}  // namespace Gameplay

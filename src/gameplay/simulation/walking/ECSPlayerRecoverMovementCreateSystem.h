#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Stores the direction in which a receiver runs to the ball. During their swing, the receiver keeps moving in this
// direction.
class ECSPlayerRecoverMovementCreateSystem final : public Ecs::IExecuteSystem {
public:
    ECSPlayerRecoverMovementCreateSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<InputEntity>& receives;
};

}  // namespace Gameplay

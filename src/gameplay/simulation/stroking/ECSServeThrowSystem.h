#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Lets the server stand still and plan his stroke while the ball that he tossed is in the air.
class ECSServeThrowSystem final : public Ecs::IExecuteSystem {
public:
    ECSServeThrowSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<InputEntity>& throws;
};

}  // namespace Gameplay

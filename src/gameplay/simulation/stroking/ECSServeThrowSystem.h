#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// When the server tosses the ball, stops their movement and plans their contact with the ball.
class ECSServeThrowSystem final : public Ecs::IExecuteSystem {
public:
    ECSServeThrowSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<InputEntity>& throws;
};

}  // namespace Gameplay

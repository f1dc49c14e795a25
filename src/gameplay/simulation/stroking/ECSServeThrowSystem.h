#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// When the serving player tosses the ball, stops their movement and plans when they will strike it.
class ECSServeThrowSystem final : public Ecs::IExecuteSystem {
public:
    ECSServeThrowSystem(GameContext& game, InputContext& input);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<InputEntity>& throws;
};

}  // namespace Gameplay

#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Lets the ball move the net's cloth only if it hits the net, clips it or rolls around.
class ECSNetClothEnableSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSNetClothEnableSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& balls;
};

}  // namespace Gameplay

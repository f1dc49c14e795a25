#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Lets the ball push the net's cloth only if the ball hits the net, clips it, or rolls around after the rally.
class ECSNetClothEnableSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSNetClothEnableSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& balls;
};

}  // namespace Gameplay

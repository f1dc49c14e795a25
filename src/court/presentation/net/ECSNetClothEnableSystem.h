#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Only a ball that goes into the net, clips it or rolls about moves its cords.
class ECSNetClothEnableSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSNetClothEnableSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& balls;
};

}  // namespace Gameplay

#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Moves visible objects smoothly to their simulated positions. Players have their own system for this.
class ECSInterpolationSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSInterpolationSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& moving;
};

}  // namespace Gameplay

#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Moves objects smoothly to their positions in the simulation. Players have their own system for this.
class ECSInterpolationSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSInterpolationSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& moving;
};

}  // namespace Gameplay

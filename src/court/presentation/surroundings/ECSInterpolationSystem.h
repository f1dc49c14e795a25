#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Moves objects towards where the simulation has them. Players have a system of their own for that.
class ECSInterpolationSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSInterpolationSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& moving;
};

}  // namespace Gameplay

#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Advances the elapsed time of every player's movement by one step.
class ECSPlayerParametricTimeSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerParametricTimeSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& movers;
};

}  // namespace Gameplay

#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Lets the time of every movement pass.
class ECSPlayerParametricTimeSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerParametricTimeSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& movers;
};

}  // namespace Gameplay

#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Updates the positions of moving players. Players stop exactly at the target of their movement.
class ECSPlayerMovementSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerMovementSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& movers;
};

}  // namespace Gameplay

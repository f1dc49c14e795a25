#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Updates the positions of moving players. A movement ends exactly at its target.
class ECSPlayerMovementSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerMovementSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& movers;
};

}  // namespace Gameplay

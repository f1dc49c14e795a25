#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Puts players where their movements bring them. A movement ends on its target.
class ECSPlayerMovementSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerMovementSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& movers;
};

}  // namespace Gameplay

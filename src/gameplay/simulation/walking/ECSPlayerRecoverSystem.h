#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// If a player is still moving when their swing ends, restarts the movement from their current position.
class ECSPlayerRecoverSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerRecoverSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay

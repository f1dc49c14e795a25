#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// When a player's swing ends before their movement does, restarts the movement from the player's current position.
class ECSPlayerRecoverSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerRecoverSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay

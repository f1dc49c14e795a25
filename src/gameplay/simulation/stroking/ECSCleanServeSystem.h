#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// After a good serve, removes ECSServer from the player who served. After a let or a fault, the player keeps this
// component and serves again.
class ECSCleanServeSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSCleanServeSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& servers;
    const Ecs::Group<GameEntity>& collisions;
};

}  // namespace Gameplay

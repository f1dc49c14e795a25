#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Ends the role of the serving player after a good serve. After a let or a fault, the player keeps the role and serves
// again.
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

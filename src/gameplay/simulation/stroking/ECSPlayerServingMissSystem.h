#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Takes a tossed ball out of play if the serving player misses it.
class ECSPlayerServingMissSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerServingMissSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& servers;
    const Ecs::Group<GameEntity>& balls;
};

}  // namespace Gameplay

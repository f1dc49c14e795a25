#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Shows a sign above the player who is about to serve.
class ECSServiceIndicatorVisualSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSServiceIndicatorVisualSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& servers;
    const Ecs::Group<GameEntity>& indicators;
    const Ecs::Group<GameEntity>& cameras;
};

}  // namespace Gameplay

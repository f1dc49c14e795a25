#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Shows the speed of each serve on the arena's scoreboard.
class ECSSpeedVisualSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSSpeedVisualSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>&scoreboards, &serves;
};

}  // namespace Gameplay

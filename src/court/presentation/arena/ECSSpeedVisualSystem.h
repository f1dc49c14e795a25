#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Lets the arena's scoreboard tell how fast a serve was.
class ECSSpeedVisualSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSSpeedVisualSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>&scoreboards, &serves;
};

}  // namespace Gameplay

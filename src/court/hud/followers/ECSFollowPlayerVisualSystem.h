#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Platform {
class Screen;
}

namespace Gameplay {

// Keeps HUD elements, such as the serve countdown, next to their player on the screen. An element first appears right
// next to the player, and follows smoothly from then on.
class ECSFollowPlayerVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSFollowPlayerVisualSystem(GameContext& game, const Platform::Screen& screen);
    void Execute() override;

private:
    GameContext& game;
    const Platform::Screen& screen;
    const Ecs::Group<GameEntity>& followers;
    const Ecs::Group<GameEntity>& cameras;
};

}  // namespace Gameplay

#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Platform {
class Screen;
}

namespace Gameplay {

// Keeps HUD elements, such as the serve countdown, near their player on the screen. An element is placed there at once
// when it appears, and then follows the player smoothly.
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

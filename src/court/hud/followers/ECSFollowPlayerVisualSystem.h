#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Platform {
class Screen;
}

namespace Gameplay {

// Keeps what the HUD says of a player beside him on the screen. After its first place it glides.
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

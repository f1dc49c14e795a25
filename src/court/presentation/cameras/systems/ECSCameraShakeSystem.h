#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Shakes the cameras slightly when the player whom they follow hits the ball.
class ECSCameraShakeSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSCameraShakeSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>&struck, &players, &sources;
};

}  // namespace Gameplay

#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Lets the cameras feel it when their player strikes.
class ECSCameraShakeSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSCameraShakeSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>&struck, &players, &sources;
};

}  // namespace Gameplay

#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Resets the drawn flight time of a ball that has been hit, because its new flight starts at 0.
class ECSBallWarpResetSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBallWarpResetSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& strokes;
};

}  // namespace Gameplay

#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Resets the drawn time of a ball that has been struck, because its new flight starts at 0.
class ECSBallWarpResetSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBallWarpResetSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& strokes;
};

}  // namespace Gameplay

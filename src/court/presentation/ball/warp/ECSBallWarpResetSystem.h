#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// When a player hits a ball, moves the drawn ball to the start of its new flight path. The drawn ball has its own time
// on this path, because it can lag behind the simulated ball.
class ECSBallWarpResetSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBallWarpResetSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& strokes;
};

}  // namespace Gameplay

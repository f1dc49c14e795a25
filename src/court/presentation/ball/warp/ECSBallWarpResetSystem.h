#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// When a player hits a ball, resets the flight time at which the ball is drawn, because a new flight starts at 0. This
// time can differ from the simulated ball's flight time.
class ECSBallWarpResetSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBallWarpResetSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& strokes;
};

}  // namespace Gameplay

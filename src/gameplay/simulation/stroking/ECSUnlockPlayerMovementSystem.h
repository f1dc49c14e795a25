#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// In a practice match, lets the local player move again when the ball machine launches its first ball.
class ECSUnlockPlayerMovementSystem final : public Ecs::IExecuteSystem {
public:
    ECSUnlockPlayerMovementSystem(GameContext& game, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<TimeoutEntity>& timers;
    const Ecs::Group<GameEntity>& lockedPlayers;
};

}  // namespace Gameplay

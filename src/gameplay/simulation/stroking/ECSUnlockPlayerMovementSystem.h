#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Lets the local player move again after a pause of a practice drill.
class ECSUnlockPlayerMovementSystem final : public Ecs::IExecuteSystem {
public:
    ECSUnlockPlayerMovementSystem(GameContext& game, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<TimeoutEntity>& timers;
    const Ecs::Group<GameEntity>& lockedPlayers;
};

}  // namespace Gameplay

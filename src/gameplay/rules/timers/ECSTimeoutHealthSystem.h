#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// In a sound match something always counts down, until the tick in which it ends. This measures the stretches
// in which nothing does: then the rally has come to a halt.
class ECSTimeoutHealthSystem final : public Ecs::IExecuteSystem {
public:
    ECSTimeoutHealthSystem(GameContext& game, GameStateContext& gameState, TimeoutContext& timeout);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& globalClock;
    const Ecs::Group<GameStateEntity>& gameStateTimers;
    const Ecs::Group<TimeoutEntity>& timeoutTimers;
    const Ecs::Group<TimeoutEntity>& health;
    bool wasHealthy = false;
};

}  // namespace Gameplay

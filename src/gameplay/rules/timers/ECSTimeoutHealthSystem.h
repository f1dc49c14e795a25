#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Measures the longest period in which no timer was running. Until a match ends, at least one timer should always be
// running, otherwise the rally is stuck.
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

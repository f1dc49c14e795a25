#include "gameplay/rules/timers/ECSTimeoutHealthSystem.h"

#include <utility>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/rules.h"

namespace Gameplay {

ECSTimeoutHealthSystem::ECSTimeoutHealthSystem(GameContext& game, GameStateContext& gameState, TimeoutContext& timeout)
    : globalClock(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSGlobalClock))),
      gameStateTimers(gameState.GetGroup(GameStateMatcher::ECSFixedTimer)),
      timeoutTimers(timeout.GetGroup(TimeoutMatcher::ECSFixedTimer)),
      health(timeout.GetGroup(TimeoutMatcher::ECSTimeoutsHealth)) {}

void ECSTimeoutHealthSystem::Execute() {
    const bool healthy = !gameStateTimers.Empty() || !timeoutTimers.Empty();
    if (std::exchange(wasHealthy, healthy) && healthy) return;  // a timer is still running, as usual
    for (TimeoutEntity* entity : health) {
        ECSTimeoutsHealthComponent& stretch = entity->eCSTimeoutsHealth();
        if (healthy) {
            stretch.TicksUnhealthy = 0;
        } else if (stretch.TicksUnhealthy++ == 0) {
            stretch.TicksUnhealthyGlobalTickBegin = globalClock.SingleEntity()->eCSClock().Tick;
        }
        if (stretch.TicksUnhealthy > stretch.MaxTicksUnhealthy) {
            stretch.MaxTicksUnhealthy = stretch.TicksUnhealthy;
            stretch.MaxUnhealthyGlobalTickBegin = stretch.TicksUnhealthyGlobalTickBegin;
        }
    }
}

}  // namespace Gameplay

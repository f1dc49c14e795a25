/*
 * Raises the rally counter by the number of serves being set up in this step and leaves it alone
 * in all other steps.
 */
#include "gameplay/rules/rally/ECSRallyCounterSystem.h"

#include "ecs/generated/components/rules.h"

namespace Gameplay {

ECSRallyCounterSystem::ECSRallyCounterSystem(GameStateContext& gameState)
    : serveSetups(Needs(gameState.GetGroup(
          GameStateMatcher::AnyOf(GameStateMatcher::ECSStartRally, GameStateMatcher::ECSRetryServe)))),
      counters(gameState.GetGroup(GameStateMatcher::ECSRallyCounter)) {}

void ECSRallyCounterSystem::Execute() {
    // A single game state gives 1, so the counter goes from 4 to 5, for example.
    const auto serves = static_cast<int32_t>(serveSetups.Count());
    if (serves == 0) return;
    for (GameStateEntity* counter : counters) counter->eCSRallyCounter().Rally += serves;
}

}  // namespace Gameplay

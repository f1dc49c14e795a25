/*
 * Bundles the system that starts planned walks with the one that plans them.
 */
#include "gameplay/simulation/walking/ECSAutomaticWalkSystems.h"

#include "gameplay/simulation/walking/ECSPendingAutomaticWalkSystem.h"
#include "gameplay/simulation/walking/ECSPlayerAutomaticWalkSystem.h"

namespace Gameplay {

ECSAutomaticWalkSystems::ECSAutomaticWalkSystems(const GameConfig& config, Contexts& contexts)
    : Feature("Automatic Walk Systems") {
    // In this order, a walk planned in one tick starts in the next tick at the earliest.
    Add<ECSPlayerAutomaticWalkSystem>(contexts.game(), config);
    Add<ECSPendingAutomaticWalkSystem>(config, contexts.game());
}

}  // namespace Gameplay

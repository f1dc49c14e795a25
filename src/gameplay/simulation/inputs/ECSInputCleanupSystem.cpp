#include "gameplay/simulation/inputs/ECSInputCleanupSystem.h"

namespace Gameplay {

ECSInputCleanupSystem::ECSInputCleanupSystem(InputContext& input) : input(input) {}

void ECSInputCleanupSystem::Execute() {
    if (input.Count() == 0) return;
    for (InputEntity* entity : input.GetEntities()) {
        if (!entity->isECSWaiting()) entity->Destroy();
    }
}

}  // namespace Gameplay

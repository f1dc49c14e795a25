#include "gameplay/simulation/inputs/ECSInputCleanupSystem.h"

namespace Gameplay {

ECSInputCleanupSystem::ECSInputCleanupSystem(InputContext& input) : input(input) {}

void ECSInputCleanupSystem::Execute() {
    for (InputEntity* entity : input.GetEntities()) {
        if (!entity->isECSWaiting()) entity->Destroy();
    }
}

}  // namespace Gameplay

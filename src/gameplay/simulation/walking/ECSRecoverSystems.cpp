#include "gameplay/simulation/walking/ECSRecoverSystems.h"

#include "gameplay/simulation/walking/ECSPlayerRecoverMovementCreateSystem.h"
#include "gameplay/simulation/walking/ECSPlayerRecoverSystem.h"
#include "gameplay/simulation/walking/ECSRecoverMovementSystem.h"

namespace Gameplay {

ECSRecoverSystems::ECSRecoverSystems(const GameConfig& config, Contexts& contexts) : Feature("Recover Systems") {
    Add<ECSPlayerRecoverSystem>(contexts.game());
    Add<ECSPlayerRecoverMovementCreateSystem>(contexts.game(), contexts.input());
    Add<ECSRecoverMovementSystem>(config, contexts.game(), contexts.input(), contexts.gameState());
}

}  // namespace Gameplay

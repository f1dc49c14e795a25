/*
 * Puts the removal and the granting of string bonuses into separate features. Both react to the
 * same ECSReceiveBallInput, so the reset has to run first, or it would remove the new bonuses.
 */
#include "gameplay/simulation/score/ECSStringBuffSystems.h"

#include "gameplay/simulation/score/ECSStringBuffOnReceive.h"
#include "gameplay/simulation/score/ECSStringBuffResetOnReceive.h"

namespace Gameplay {

ECSStringBuffResetSystems::ECSStringBuffResetSystems(Contexts& contexts) {
    Add<ECSStringBuffResetOnReceive>(contexts.game(), contexts.input());
}

ECSStringBuffSystems::ECSStringBuffSystems(Contexts& contexts, const GameConfig& config) {
    Add<ECSStringBuffOnReceive>(contexts.game(), contexts.input(), config);
}

}  // namespace Gameplay

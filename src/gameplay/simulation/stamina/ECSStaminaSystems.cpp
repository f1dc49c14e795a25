/*
 * Assembles the stamina systems in an order that they depend on.
 */
#include "gameplay/simulation/stamina/ECSStaminaSystems.h"

#include "gameplay/simulation/stamina/ECSLowStaminaEffectSystem.h"
#include "gameplay/simulation/stamina/ECSPlayerStaminaSpeedUpdateSystem.h"
#include "gameplay/simulation/stamina/ECSStaminaConsumptionSystem.h"
#include "gameplay/simulation/stamina/ECSTimeToOpponentStrikeClockSystem.h"
#include "gameplay/simulation/stamina/ECSTimeToOpponentStrikeSystem.h"

namespace Gameplay {

ECSStaminaSystems::ECSStaminaSystems(const GameConfig& config, Contexts& contexts) : Feature("Stamina Systems") {
    GameContext& game = contexts.game();
    Add<ECSStaminaConsumptionSystem>(config, game);
    // The input has to be copied before the speed update, which only handles players with a
    // countdown. The clock comes after both, because it can remove that countdown.
    Add<ECSTimeToOpponentStrikeSystem>(contexts.input(), game);
    Add<ECSPlayerStaminaSpeedUpdateSystem>(contexts.input(), game, contexts.gameState(), config);
    Add<ECSTimeToOpponentStrikeClockSystem>(game);
    // Comes after the consumption, so the handicap reflects the stamina that is left after this
    // step.
    Add<ECSLowStaminaEffectSystem>(config, game);
}

}  // namespace Gameplay

#include "gameplay/simulation/stamina/ECSStaminaRecoverSystem.h"

#include <algorithm>

#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

ECSStaminaRecoverSystem::ECSStaminaRecoverSystem(const GameConfig& config, GameContext& game,
                                                 GameStateContext& gameState)
    : config(config),
      serves(Needs(gameState.GetGroup(
          GameStateMatcher::AnyOf(GameStateMatcher::ECSRetryServe, GameStateMatcher::ECSStartRally)))),
      players(game.GetGroup(GameMatcher::ECSStamina)) {}

// Restores all of the stamina that the player's racket string adds, but only a fraction of the player's own stamina
// that was spent. During a rally, players spend the added stamina first.
void ECSStaminaRecoverSystem::Execute() {
    for ([[maybe_unused]] GameStateEntity* serve : serves) {
        for (GameEntity* player : players) {
            ECSStaminaComponent& stamina = player->eCSStamina();
            const float added = stamina.MaxValue - stamina.MaxValue / player->eCSStaminaBuff().Multiplier;
            const float spent = stamina.RallyValue - stamina.CurrentValue;
            const float addedLeft = std::max(added - spent, 0.0f);
            const float spentBeyond = std::max(spent - added, 0.0f);
            const float recovered = added + (stamina.CurrentValue - addedLeft +
                                             spentBeyond * config.StaminaParameters.StaminaRallyRecoverRatio());
            stamina.CurrentValue = std::min(stamina.MaxValue, recovered);
            stamina.RallyValue = stamina.CurrentValue;
        }
    }
}

}  // namespace Gameplay

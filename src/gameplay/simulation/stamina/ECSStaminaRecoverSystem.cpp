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

// During a rally, players first spend the stamina that their racket string adds, and then their own. This restores all
// of the added stamina, but only a fraction of the player's own stamina that was spent.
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

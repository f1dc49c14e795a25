/*
 * Converts the share of stamina that a player has left into an ECSMovementHandicap. The value is
 * recalculated on each run, so it follows the stamina both down and up.
 */
#include "gameplay/simulation/stamina/ECSLowStaminaEffectSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

ECSLowStaminaEffectSystem::ECSLowStaminaEffectSystem(const GameConfig& config, GameContext& game)
    : config(config),
      players(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSStamina, GameMatcher::ECSClockable)
                                      .NoneOf(GameMatcher::ECSPracticePlayer)))) {}

void ECSLowStaminaEffectSystem::Execute() {
    for (GameEntity* player : players) {
        const float handicap = GetHandicap(*player);
        if (handicap > 0.0f) {
            player->ReplaceECSMovementHandicap(handicap);
        } else if (player->hasECSMovementHandicap()) {
            // Without a handicap the component is removed rather than set to 0, which ends the
            // slowdown once stamina has recovered.
            player->RemoveECSMovementHandicap();
        }
    }
}

float ECSLowStaminaEffectSystem::GetHandicap(const GameEntity& player) const {
    const ECSStaminaComponent& stamina = player.eCSStamina();
    // The lookup takes a share, not an amount: 30 of 120 gives 0.25. MaxValue must not be 0.
    return config.StaminaParameters.GetSpeedHandicap(stamina.CurrentValue / stamina.MaxValue);
}

}  // namespace Gameplay

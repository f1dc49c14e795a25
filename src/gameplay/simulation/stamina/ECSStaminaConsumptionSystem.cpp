/*
 * Drains stamina by the time step, the factor K and the square of ECSStaminaSpeed. The group
 * filter spares practice players, service receivers and players with an ECSResponseTime. Only
 * CurrentValue changes, so ECSStaminaRecoverSystem can compare it with RallyValue to find out what
 * was spent.
 */
#include "gameplay/simulation/stamina/ECSStaminaConsumptionSystem.h"

#include <algorithm>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

ECSStaminaConsumptionSystem::ECSStaminaConsumptionSystem(const GameConfig& config, GameContext& game)
    : config(config),
      game(game),
      ballsInPlay(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSInGame)))),
      runners(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSStamina, GameMatcher::ECSMovement,
                                                     GameMatcher::ECSClockable, GameMatcher::ECSStaminaSpeed)
                                      .NoneOf(GameMatcher::ECSPracticePlayer, GameMatcher::ECSResponseTime,
                                              GameMatcher::ECSServiceReceiver)))) {}

void ECSStaminaConsumptionSystem::Execute() {
    // The ball only acts as a condition: without one in play nothing is drained, and each ball in
    // the group causes one drain.
    for ([[maybe_unused]] GameEntity* ball : ballsInPlay) {
        for (GameEntity* runner : runners) runner->eCSStamina().CurrentValue = ConsumeStamina(*runner);
    }
}

// Returns the player's stamina after this step.
float ECSStaminaConsumptionSystem::ConsumeStamina(const GameEntity& player) const {
    const float step = game.eCSTimeScale().scaledFixedDeltaTime();
    const float effort = player.eCSStaminaSpeed().Value;
    // With a step of 0.02, an effort of 5 and a K of 0.1, the cost is 0.02 * 25 * 0.1 = 0.05. The
    // result never falls below 0.
    return std::max(player.eCSStamina().CurrentValue - step * effort * config.StaminaParameters.K() * effort, 0.0f);
}

}  // namespace Gameplay

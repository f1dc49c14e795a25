/*
 * Sets the ECSStaminaSpeed of players who have an ECSTimeToOpponentStrike, which
 * ECSStaminaConsumptionSystem then uses as their effort. The move input for the player's current
 * tick gives the direction, CharacterUtil gives the speed in that direction, and RelaxedK scales
 * the result.
 */
#include "gameplay/simulation/stamina/ECSPlayerStaminaSpeedUpdateSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/players/CharacterUtil.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

ECSPlayerStaminaSpeedUpdateSystem::ECSPlayerStaminaSpeedUpdateSystem(InputContext& input, GameContext& game,
                                                                     GameStateContext& gameState,
                                                                     const GameConfig& config)
    : input(input),
      config(config),
      rules(gameState.GetGroup(GameStateMatcher::ECSRules)),
      players(Needs(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSPosition, GameMatcher::ECSSpeed,
                                           GameMatcher::ECSClockable, GameMatcher::ECSTimeToOpponentStrike)
                            .NoneOf(GameMatcher::ECSPracticePlayer)))) {
    // Execute looks up move inputs by player id, so the group is named as a need but not stored.
    Needs(input.GetGroup(InputMatcher::ECSMoveInput));
}

void ECSPlayerStaminaSpeedUpdateSystem::Execute() {
    for (GameStateEntity* match : rules) {
        for (GameEntity* player : players) {
            for (InputEntity* entity : input.GetEntitiesWithECSMoveInput(player->eCSPlayer().Id)) {
                const ECSMoveInputComponent& move = entity->eCSMoveInput();
                // Inputs for other simulation ticks must not affect this step.
                if (move.SimulationTick != player->eCSClock().Tick) continue;
                const float speed = CharacterUtil::GetCharacterSpeedByMovementDirection(
                    *player->eCSGameplayAttributes().CharacterAttributes,
                    move.Position - player->eCSPosition().Position, player->eCSSpeed().Value,
                    match->eCSRules().Rules->GetHalfCourtSide(player->eCSTeam().Team));
                // The consumption grows with the square of this value, so a factor of 0.5 would
                // cut the cost of the run to a quarter.
                player->ReplaceECSStaminaSpeed(speed * config.StaminaParameters.RelaxedK());
            }
        }
    }
}

}  // namespace Gameplay

/*
 * Starts or restarts a player's countdown from the input that carries their id and current clock
 * tick. ECSTimeToOpponentStrikeClockSystem then counts the value down, so it continues in steps
 * without a new input.
 */
#include "gameplay/simulation/stamina/ECSTimeToOpponentStrikeSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/input.h"

namespace Gameplay {

ECSTimeToOpponentStrikeSystem::ECSTimeToOpponentStrikeSystem(InputContext& input, GameContext& game)
    : input(input),
      players(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSPosition,
                                                     GameMatcher::ECSSpeed, GameMatcher::ECSClockable)
                                      .NoneOf(GameMatcher::ECSPracticePlayer)))) {
    // Only the lookup by player id is used in Execute, so this group isn't kept.
    Needs(input.GetGroup(InputMatcher::ECSTimeToOpponentStrikeInput));
}

void ECSTimeToOpponentStrikeSystem::Execute() {
    for (GameEntity* player : players) {
        for (InputEntity* entity : input.GetEntitiesWithECSTimeToOpponentStrikeInput(player->eCSPlayer().Id)) {
            const ECSTimeToOpponentStrikeInputComponent& told = entity->eCSTimeToOpponentStrikeInput();
            // An input for another tick is ignored, because its time is measured from a different
            // moment.
            if (told.SimulationTick == player->eCSClock().Tick) player->ReplaceECSTimeToOpponentStrike(told.Value);
        }
    }
}

}  // namespace Gameplay

/*
 * Lowers ECSTimeToOpponentStrike by the scaled time step and removes it when it runs out or the
 * player is locked. Once it is gone, ECSPlayerStaminaSpeedUpdateSystem no longer discounts the
 * player's runs.
 */
#include "gameplay/simulation/stamina/ECSTimeToOpponentStrikeClockSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"

namespace Gameplay {

ECSTimeToOpponentStrikeClockSystem::ECSTimeToOpponentStrikeClockSystem(GameContext& game)
    : game(game),
      waiting(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSClockable, GameMatcher::ECSTimeToOpponentStrike, GameMatcher::ECSSpeed))),
      locked(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClockable, GameMatcher::ECSTimeToOpponentStrike,
                                              GameMatcher::ECSLockedMovement))) {
    NeedsOneOf(waiting, locked);
}

void ECSTimeToOpponentStrikeClockSystem::Execute() {
    for (GameEntity* player : waiting) {
        float& left = player->eCSTimeToOpponentStrike().Value;
        left -= game.eCSTimeScale().scaledFixedDeltaTime();
        // With 0.01 left, a step of 0.02 gives -0.01 and ends the countdown. A value of exactly 0
        // stays for one more step.
        if (left < 0.0f) player->RemoveECSTimeToOpponentStrike();
    }
    for (GameEntity* player : locked) player->RemoveECSTimeToOpponentStrike();
}

}  // namespace Gameplay

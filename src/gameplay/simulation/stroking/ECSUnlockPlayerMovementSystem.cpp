/*
 * Clears the move input lock of local players while an expired timer marked
 * ECSUnlockedPlayerMovement exists. The timers are only checked for presence, so several at once
 * have the same effect as one.
 */
#include "gameplay/simulation/stroking/ECSUnlockPlayerMovementSystem.h"

namespace Gameplay {

ECSUnlockPlayerMovementSystem::ECSUnlockPlayerMovementSystem(GameContext& game, TimeoutContext& timeout)
    : timers(Needs(timeout.GetGroup(
          TimeoutMatcher::AllOf(TimeoutMatcher::ECSUnlockedPlayerMovement, TimeoutMatcher::ECSExpired)))),
      lockedPlayers(Needs(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSLocal, GameMatcher::ECSPlayer, GameMatcher::ECSLockedMoveInput)))) {}

void ECSUnlockPlayerMovementSystem::Execute() {
    if (timers.Empty()) return;
    for (GameEntity* player : lockedPlayers) player->setECSLockedMoveInput(false);
}

}  // namespace Gameplay

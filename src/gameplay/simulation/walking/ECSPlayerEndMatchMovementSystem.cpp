/*
 * While a game state with ECSEndGame exists, removes the movement of each clockable entity in the
 * group. This is repeated on each run, so a movement that starts after the end is removed too.
 */
#include "gameplay/simulation/walking/ECSPlayerEndMatchMovementSystem.h"

namespace Gameplay {

ECSPlayerEndMatchMovementSystem::ECSPlayerEndMatchMovementSystem(GameContext& game, GameStateContext& gameState)
    : moving(Needs(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPosition, GameMatcher::ECSMovement, GameMatcher::ECSClockable)))),
      endedGames(Needs(
          gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSGameState, GameStateMatcher::ECSEndGame)))) {}

void ECSPlayerEndMatchMovementSystem::Execute() {
    if (endedGames.Empty()) return;
    for (GameEntity* player : moving) player->RemoveECSMovement();
}

}  // namespace Gameplay

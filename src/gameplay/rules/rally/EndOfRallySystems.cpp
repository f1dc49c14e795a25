/*
 * Ends the pause after a call, once the game state has both ECSIntermission and ECSExpired. A
 * fault or let is replaced with ECSRetryServe, a point with ECSStartRally or ECSEndGame. The
 * systems in ServeSetupSystems.cpp then prepare the serve in the same step.
 */
#include "gameplay/rules/rally/EndOfRallySystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"

namespace Gameplay {

ECSEndServeSystem::ECSEndServeSystem(GameContext& game, GameStateContext& gameState)
    : endedServes(Needs(
          gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSIntermission, GameStateMatcher::ECSExpired)
                                 .AnyOf(GameStateMatcher::ECSFault, GameStateMatcher::ECSLet)))),
      servers(game.GetGroup(GameMatcher::ECSServer)) {}

void ECSEndServeSystem::Execute() {
    for (GameStateEntity* gameState : endedServes) {
        for (const GameEntity* server : servers) {
            // After a first fault, TimesTried goes from 0 to 1. After a let, or for a player who
            // may retry forever, it stays the same.
            const bool used = gameState->isECSFault() && !server->isECSRetryServeIndefinetely();
            gameState->AddECSRetryServe(server->eCSServer().TimesTried + (used ? 1 : 0), gameState->isECSLet());
        }
        // Cleared only now, because the loop above still reads both flags.
        gameState->setECSLet(false);
        gameState->setECSFault(false);
        gameState->setECSIntermission(false);
    }
}

ECSEndRallySystem::ECSEndRallySystem(GameStateContext& gameState)
    : endedRallies(Needs(gameState.GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSScore, GameStateMatcher::ECSRules, GameStateMatcher::ECSPoint,
                                  GameStateMatcher::ECSIntermission, GameStateMatcher::ECSExpired)
              .NoneOf(GameStateMatcher::ECSEndGame)))) {}

void ECSEndRallySystem::Execute() {
    for (GameStateEntity* gameState : endedRallies) {
        gameState->RemoveECSPoint();
        gameState->setECSIntermission(false);
        // The score must already include the last point, because it is only read here. It decides
        // both whether the game is over and who serves next.
        const ECSScoreComponent& score = gameState->eCSScore();
        ECSRules& rules = *gameState->eCSRules().Rules;
        if (score.IsGame(rules.PointsToWinGame())) {
            gameState->AddECSEndGame({.Winner = score.ScoreTeamA > score.ScoreTeamB ? Team::A : Team::B});
        } else {
            gameState->AddECSStartRally(rules.GetServer(score.ScoreTeamA, score.ScoreTeamB));
        }
    }
}

}  // namespace Gameplay

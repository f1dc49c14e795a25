/*
 * Turns the end of a flight into the umpire's call. Execute takes the expired flights that decide
 * a rally, finds the striker through the owner's ID and lets Judge write a let, a point or a fault
 * into the game state, provided that it has no call yet and the game isn't over. After that, it
 * ends a serve that is still running, together with its timer.
 */
#include "gameplay/rules/rally/ECSFlightOutcomeSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/rules/rally/CallPoint.h"

namespace Gameplay {

ECSFlightOutcomeSystem::ECSFlightOutcomeSystem(GameContext& game, GameStateContext& gameState, TimeoutContext& timeout)
    : game(game),
      undecided(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSGameState)
                                       .NoneOf(GameStateMatcher::ECSFault, GameStateMatcher::ECSLet,
                                               GameStateMatcher::ECSPoint, GameStateMatcher::ECSEndGame))),
      endedFlights(
          Needs(timeout.GetGroup(TimeoutMatcher::AllOf(TimeoutMatcher::ECSFlightTimeout, TimeoutMatcher::ECSFlightState,
                                                       TimeoutMatcher::ECSDecisive, TimeoutMatcher::ECSInGame,
                                                       TimeoutMatcher::ECSOwner, TimeoutMatcher::ECSExpired)
                                     .NoneOf(TimeoutMatcher::ECSStrokable, TimeoutMatcher::ECSThrow)))),
      runningServes(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSServe)
                                           .AnyOf(GameStateMatcher::ECSFixedTimer, GameStateMatcher::ECSExpired))) {}

void ECSFlightOutcomeSystem::Execute() {
    for (const TimeoutEntity* flight : endedFlights) {
        const GameEntity& striker = *game.GetEntitiesWithECSPlayer(flight->eCSOwner().Id).SingleEntity();
        // If several flights end in the same step, only the first one decides the point, because the game state then
        // leaves the `undecided` group.
        for (GameStateEntity* gameState : undecided) Judge(*flight, striker, *gameState);
        // This happens even if the flight decided nothing. A leftover ECSExpired would match the
        // groups in EndOfRallySystems.cpp as soon as the same entity got ECSIntermission, and the
        // pause would be cut short.
        for (GameStateEntity* serve : runningServes) {
            if (serve->hasECSFixedTimer()) serve->RemoveECSFixedTimer();
            serve->setECSExpired(false);
            serve->RemoveECSServe();
        }
    }
}

void ECSFlightOutcomeSystem::Judge(const TimeoutEntity& flight, const GameEntity& striker,
                                   GameStateEntity& gameState) const {
    const Team team = striker.eCSTeam().Team;
    // The let is checked first, because a serve can be a let and have a valid trajectory at once,
    // and it must not score then.
    if (flight.isECSService() && flight.isECSLandInbounds() && flight.eCSFlightState().IsLet()) {
        gameState.setECSLet(true);
    } else if (flight.isECSValidTrajectory()) {
        gameState.AddECSPoint(team);
        if (striker.isECSScoreIncreaseSkip()) gameState.setECSScoreIncreaseSkip(true);
    } else if (flight.isECSService() && striker.eCSServer().TimesTried < 1) {
        gameState.setECSFault(true);
    } else {
        const Team opponents = ECSTeamComponent::GetOpponentTeam(team);
        gameState.AddECSPoint(opponents);
        // A point for the striker depends on the striker's own mark, but here no single player
        // scored, so one marked opponent is enough.
        if (AnyoneInTeamCantScore(game, opponents)) gameState.setECSScoreIncreaseSkip(true);
    }
}

}  // namespace Gameplay

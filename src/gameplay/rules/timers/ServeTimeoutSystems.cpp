/*
 * Runs the serve timer, which consists of ECSServe and ECSFixedTimer on a game state entity.
 * Setting up a serve adds both, and an approved stroke or a call removes them. If the timer
 * expires first, the server's earlier tries decide between a fault and a point for the receivers,
 * and the flight timeouts are destroyed.
 */
#include "gameplay/rules/timers/ServeTimeoutSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/rules/rally/CallPoint.h"
#include "gameplay/rules/timers/TimeoutTicks.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

namespace {

void EndServes(const Ecs::Group<GameStateEntity>& serves) {
    for (GameStateEntity* serve : serves) {
        serve->RemoveECSServe();
        // ECSServe can outlive its timer, so check before removing.
        if (serve->hasECSFixedTimer()) serve->RemoveECSFixedTimer();
    }
}

}  // namespace

ECSServeTimeoutCancelSystem::ECSServeTimeoutCancelSystem(InputContext& input, GameStateContext& gameState)
    : strokes(input.GetGroup(InputMatcher::AllOf(InputMatcher::ECSPreStrokeInput, InputMatcher::ECSApproved))),
      serves(gameState.GetGroup(GameStateMatcher::ECSServe)),
      calledServes(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSServe)
                                          .AnyOf(GameStateMatcher::ECSFault, GameStateMatcher::ECSPoint))) {
    NeedsOneOf(strokes, calledServes);
}

void ECSServeTimeoutCancelSystem::Execute() {
    if (!strokes.Empty()) EndServes(serves);
    // Handles a fault or point called without a stroke. After a stroke, this group is already
    // empty, because the line above removed every ECSServe.
    EndServes(calledServes);
}

ECSServeTimeoutSystem::ECSServeTimeoutSystem(GameContext& game, GameStateContext& gameState, TimeoutContext& timeout)
    : game(game),
      expiredServes(
          Needs(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSServe, GameStateMatcher::ECSExpired)
                                       .NoneOf(GameStateMatcher::ECSEndGame)))),
      flightTimeouts(timeout.GetGroup(TimeoutMatcher::ECSFlightTimeout)) {}

void ECSServeTimeoutSystem::Execute() {
    for (GameStateEntity* serve : expiredServes) {
        const GameEntity& server = *game.GetEntitiesWithECSPlayer(serve->eCSServe().ServerId).SingleEntity();
        // With 0 earlier tries this is a fault, and the player may serve again. With 1 or more,
        // the receivers get the point.
        if (server.eCSServer().TimesTried < 1) {
            serve->setECSFault(true);
        } else {
            const Team receivers = server.eCSTeam().GetOpponentTeam();
            serve->AddECSPoint(receivers);
            // The point is still called, but marked so that the score increase can be skipped.
            if (AnyoneInTeamCantScore(game, receivers)) serve->setECSScoreIncreaseSkip(true);
        }
        serve->RemoveECSServe();
        // Without ECSServe and ECSExpired, the entity leaves expiredServes, so the same serve
        // isn't penalized twice.
        serve->setECSExpired(false);
        // A toss may still be in the air. Its timeout must not outlive the serve that was just
        // called.
        for (TimeoutEntity* flight : flightTimeouts) flight->Destroy();
    }
}

ECSServeTimeoutCreateSystem::ECSServeTimeoutCreateSystem(const GameConfig& config, GameContext& game,
                                                         GameStateContext& gameState)
    : config(config),
      serveSetups(Needs(gameState.GetGroup(
          GameStateMatcher::AnyOf(GameStateMatcher::ECSStartRally, GameStateMatcher::ECSRetryServe)))),
      servers(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSServer)))),
      bots(game.GetGroup(GameMatcher::ECSBot)) {}

void ECSServeTimeoutCreateSystem::Execute() {
    for (GameStateEntity* gameState : serveSetups) {
        for (const GameEntity* server : servers) {
            const int32_t ticks = TimeoutTicks(GetServeTimeout());
            // ECSServe keeps the full duration, while the timer next to it counts down.
            gameState->AddECSServe(server->eCSPlayer().Id, ticks);
            gameState->AddECSFixedTimer(ticks);
        }
    }
}

float ECSServeTimeoutCreateSystem::GetServeTimeout() const {
    // A single bot in the match is enough to select the bot match timeout.
    return bots.Empty() ? config.Parameters.ServeTimeout() : config.Parameters.BotMatchServeTimeout();
}

ECSServeTimeoutSystems::ECSServeTimeoutSystems(const GameConfig& config, Contexts& contexts)
    : Feature("Serve Timeout Systems") {
    // Cancel timers first, so that a serve in the last tick isn't a fault.
    Add<ECSServeTimeoutCancelSystem>(contexts.input(), contexts.gameState());
    Add<ECSServeTimeoutSystem>(contexts.game(), contexts.gameState(), contexts.timeout());
    // Comes last, so that a stroke or call handled earlier in this step can't remove the timer of
    // the serve being set up.
    Add<ECSServeTimeoutCreateSystem>(config, contexts.game(), contexts.gameState());
}

}  // namespace Gameplay

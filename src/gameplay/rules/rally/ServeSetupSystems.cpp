/*
 * Prepares the court for a serve as soon as the game state has ECSStartRally or ECSRetryServe.
 * First the roles are settled: a new rally picks its server, a repeated serve keeps the old one.
 * Then players and ball are put back to a clean state, the others become receivers of the serve,
 * and requests to resend players and balls are created for everyone who watches or plays. The
 * order matters, because the later systems tell server and receivers apart by ECSServer.
 */
#include "gameplay/rules/rally/ServeSetupSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"

namespace Gameplay {

namespace {

using Lookup = GameComponentsLookup;

constexpr auto ServeSetup = GameStateMatcher::AnyOf(GameStateMatcher::ECSStartRally, GameStateMatcher::ECSRetryServe);

// The check allows a list to name components that the entity may not have at the moment. The array
// length is deduced, so callers can pass a list in braces.
template <size_t Count>
void Clear(GameEntity& entity, const int (&components)[Count]) {
    for (const int component : components) {
        if (entity.HasComponent(component)) entity.RemoveComponent(component);
    }
}

void ResetPlayer(GameEntity& player, Vector3 position) {
    player.ReplaceECSPosition(position);
    player.ReplaceECSInterpolation(1.0f);
    // ECSServer, ECSStroker and ECSReceiver are left out on purpose of this list: the systems for
    // a new rally and a repeated serve handle these roles beforehand, and ECSServer is still
    // needed after the reset.
    static constexpr int OfTheLastRally[] = {
        Lookup::ECSMovement,       Lookup::ECSRecoverMovement, Lookup::ECSBallReception,
        Lookup::ECSLetReception,   Lookup::ECSResponseTime,    Lookup::ECSServing,
        Lookup::ECSLockedMovement, Lookup::ECSJogging,         Lookup::ECSPendingAutomaticWalk,
        Lookup::ECSStroking,       Lookup::ECSStroked,         Lookup::ECSMissedStroke,
        Lookup::ECSGiveUp,         Lookup::ECSFlyBy,           Lookup::ECSStrokeContact,
        Lookup::ECSScoreBuff,      Lookup::ECSQuickCatch,      Lookup::ECSBallScoreOverride,
        Lookup::ECSPowerBuff,      Lookup::ECSLongCatchBoost,  Lookup::ECSEmoji,
    };
    Clear(player, OfTheLastRally);
}

void ResetBall(GameEntity& ball) {
    // ECSBall itself stays, since the broadcast reads the ball's ID from it later in the step.
    static constexpr int OfTheLastRally[] = {
        Lookup::ECSFlightState,
        Lookup::ECSOwner,
        Lookup::ECSInGame,
        Lookup::ECSValidTrajectory,
        Lookup::ECSLandInbounds,
        Lookup::ECSCloseToLine,
        Lookup::ECSLet,
        Lookup::ECSService,
        Lookup::ECSEstimatedStroke,
        Lookup::ECSStrokeContact,
        Lookup::ECSExpectedReceiver,
        Lookup::ECSEstimatedStrokeContact,
        Lookup::ECSServing,
    };
    Clear(ball, OfTheLastRally);
}

}  // namespace

ECSStartRallyWhenGameStartsSystem::ECSStartRallyWhenGameStartsSystem(GameStateContext& gameState)
    : startedGames(Needs(gameState.GetGroup(GameStateMatcher::ECSStartGame))) {}

void ECSStartRallyWhenGameStartsSystem::Execute() {
    for (GameStateEntity* gameState : startedGames) {
        // The first server follows from the current score, so a game doesn't have to start at 0:0.
        const ECSScoreComponent& score = gameState->eCSScore();
        gameState->AddECSStartRally(gameState->eCSRules().Rules->GetServer(score.ScoreTeamA, score.ScoreTeamB));
    }
}

ECSStartRallySystem::ECSStartRallySystem(GameContext& game, GameStateContext& gameState)
    : game(game),
      players(game.GetGroup(GameMatcher::ECSPlayer)),
      startedRallies(Needs(gameState.GetGroup(GameStateMatcher::ECSStartRally))) {}

void ECSStartRallySystem::Execute() {
    for (const GameStateEntity* gameState : startedRallies) {
        for (GameEntity* player : players) {
            // All players lose their roles first, so that only the one chosen below has ECSServer.
            // ECSRetryServeSystem relies on this when it asks for the single server.
            Clear(*player, {Lookup::ECSStroker, Lookup::ECSReceiver, Lookup::ECSServer, Lookup::ECSScoreBuff});
        }
        // The server is looked up by player ID and starts with 0 failed tries, which allows one
        // fault.
        game.GetEntitiesWithECSPlayer(gameState->eCSStartRally().ServerId).SingleEntity()->AddECSServer(0);
    }
}

ECSRetryServeSystem::ECSRetryServeSystem(GameContext& game, GameStateContext& gameState)
    : retriedServes(Needs(gameState.GetGroup(GameStateMatcher::ECSRetryServe))),
      servers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSServer))),
      players(game.GetGroup(GameMatcher::ECSPlayer)) {}

void ECSRetryServeSystem::Execute() {
    for (const GameStateEntity* gameState : retriedServes) {
        // The same player keeps ECSServer and only gets the new count. After a first fault it is
        // 1, so the next failed serve costs the point; after a let it is unchanged.
        servers.SingleEntity()->eCSServer().TimesTried = gameState->eCSRetryServe().TimesTried;
        for (GameEntity* player : players) {
            // Unlike at the start of a rally, ECSServer isn't in the list, because it must
            // survive.
            Clear(*player, {Lookup::ECSStroker, Lookup::ECSReceiver, Lookup::ECSScoreBuff});
        }
    }
}

ECSServePositionEnforceSystem::ECSServePositionEnforceSystem(GameContext& game, GameStateContext& gameState)
    : serveSetups(
          Needs(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSScore, GameStateMatcher::ECSRules)
                                       .AnyOf(GameStateMatcher::ECSStartRally, GameStateMatcher::ECSRetryServe)))),
      servers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSTeam, GameMatcher::ECSServer))),
      receivers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSTeam).NoneOf(GameMatcher::ECSServer))),
      balls(game.GetGroup(GameMatcher::ECSBall)) {}

// Runs for new rallies and repeated serves alike. The positions are calculated from the score and
// the team each time, so a player who has moved since the last serve is put back.
void ECSServePositionEnforceSystem::Execute() {
    for (const GameStateEntity* gameState : serveSetups) {
        const ECSRules& rules = *gameState->eCSRules().Rules;
        const auto [scoreA, scoreB] = gameState->eCSScore();
        for (GameEntity* server : servers) {
            ResetPlayer(*server, rules.GetServerPosition(scoreA, scoreB, server->eCSTeam().Team));
        }
        for (GameEntity* receiver : receivers) {
            ResetPlayer(*receiver, rules.GetServeReceiverPosition(scoreA, scoreB, receiver->eCSTeam().Team));
        }
        // Expects exactly one ball on the court.
        ResetBall(*balls.SingleEntity());
    }
}

ECSServeReceiverStateSystem::ECSServeReceiverStateSystem(GameContext& game, GameStateContext& gameState)
    : serveSetups(gameState.GetGroup(ServeSetup)),
      players(game.GetGroup(GameMatcher::ECSPlayer)),
      receiving(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSReceiver, GameMatcher::ECSServiceReceiver))) {
    // The second group is needed because a player can become ECSReceiver in a step without a serve
    // setup.
    NeedsOneOf(serveSetups, receiving);
}

void ECSServeReceiverStateSystem::Execute() {
    if (!serveSetups.Empty()) {
        // Everyone except the server waits for the serve.
        for (GameEntity* player : players) player->setECSServiceReceiver(!player->hasECSServer());
    }
    // Once a player has ECSReceiver, the mark for the serve has done its job. It doesn't undo the
    // loop above, because the systems for a new rally and a repeated serve have already removed
    // ECSReceiver in this step.
    for (GameEntity* player : receiving) player->setECSServiceReceiver(false);
}

ECSServeStateBroadcastSystem::ECSServeStateBroadcastSystem(GameContext& game, GameStateContext& gameState,
                                                           RemoteStateContext& remoteState)
    : remoteState(remoteState),
      serveSetups(Needs(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSGameState)
                                               .AnyOf(GameStateMatcher::ECSRetryServe, GameStateMatcher::ECSStartRally,
                                                      GameStateMatcher::ECSThrowMissed)))),
      players(game.GetGroup(GameMatcher::ECSPlayer)),
      spectators(game.GetGroup(GameMatcher::ECSSpectator)),
      balls(game.GetGroup(GameMatcher::ECSBall)) {}

// Also runs after a missed throw, when no new serve is set up. Players get their requests with
// ECSWipeout, spectators without it.
void ECSServeStateBroadcastSystem::Execute() {
    if (serveSetups.Empty()) return;
    for (const GameEntity* player : players) RequestAll(player->eCSPlayer().Id, true);
    for (const GameEntity* spectator : spectators) RequestAll(spectator->eCSSpectator().Id, false);
}

// Creates one request for each player and each ball, including the recipient's own player. With
// two players, one ball and one spectator, that makes 3 requests per recipient and 9 in total.
void ECSServeStateBroadcastSystem::RequestAll(int32_t recipientId, bool wipeout) const {
    for (const GameEntity* player : players) {
        RemoteStateEntity* request = remoteState.CreateEntity();
        request->AddECSResyncRecipient(recipientId);
        request->AddECSResyncPlayer(player->eCSPlayer().Id);
        request->setECSWipeout(wipeout);
    }
    for (const GameEntity* ball : balls) {
        RemoteStateEntity* request = remoteState.CreateEntity();
        request->AddECSResyncRecipient(recipientId);
        request->AddECSResyncBall(ball->eCSBall().Id);
    }
}

}  // namespace Gameplay

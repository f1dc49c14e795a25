#include "gameplay/sync/client/LocalGameStateSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/ball/DrawnBounce.h"
#include "gameplay/simulation/court/ECSInboundsUpdateSystem.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/sync/client/RallyOutcome.h"

namespace Gameplay {

ECSClientGameStateSystem::ECSClientGameStateSystem(GameStateContext& gameState, RemoteStateContext& remoteState)
    : localStates(gameState.GetGroup(GameStateMatcher::ECSLocalGameState)),
      records(Needs(remoteState.GetGroup(
          RemoteStateMatcher::AllOf(RemoteStateMatcher::ECSGameStateRemoteState, RemoteStateMatcher::ECSProcessed)))) {}

void ECSClientGameStateSystem::Execute() {
    for (RemoteStateEntity* record : records) {
        for (GameStateEntity* local : localStates) OverwriteGameState(*local, record->eCSGameStateRemoteState());
    }
}

void ECSClientGameStateSystem::OverwriteGameState(GameStateEntity& entity,
                                                  const ECSGameStateRemoteStateComponent& record) {
    if (!record.Serve) {
        if (entity.hasECSServe()) entity.RemoveECSServe();
    } else if (entity.hasECSServe()) {
        entity.eCSServe() = {record.ServeServerId, record.ServeDuration};
    } else {
        entity.AddECSServe(record.ServeServerId, record.ServeDuration);
    }

    WriteRallyOutcome(record, entity);

    if (!record.StartRally) {
        if (entity.hasECSStartRally()) entity.RemoveECSStartRally();
    } else if (entity.hasECSStartRally()) {
        entity.eCSStartRally().ServerId = record.ServerId;
    } else {
        entity.AddECSStartRally(record.ServerId);
    }

    if (!record.RetryServe) {
        if (entity.hasECSRetryServe()) entity.RemoveECSRetryServe();
    } else if (entity.hasECSRetryServe()) {
        entity.eCSRetryServe() = {record.ServingTimesTried, record.Let};
    } else {
        entity.AddECSRetryServe(record.ServingTimesTried, record.Let);
    }
}

template <auto Flag, auto... More>
ClientFlagCopySystem<Flag, More...>::ClientFlagCopySystem(GameStateContext& gameState)
    : ReactiveSystem(gameState.GetGroup(Flag), Ecs::GroupEvent::AddedOrRemoved),
      localStates(gameState.GetGroup(GameStateMatcher::ECSLocalGameState)) {
    (collector.Watch(gameState.GetGroup(More), Ecs::GroupEvent::AddedOrRemoved), ...);
}

template <auto Flag, auto... More>
bool ClientFlagCopySystem<Flag, More...>::Filter(GameStateEntity* entity) {
    return entity->isECSGameState();
}

template <auto Flag, auto... More>
void ClientFlagCopySystem<Flag, More...>::Execute(const Entities& entities) {
    for (GameStateEntity* entity : entities) {
        for (GameStateEntity* local : localStates) {
            local->SetFlag(Flag.index, entity->HasComponent(Flag.index));
            (local->SetFlag(More.index, entity->HasComponent(More.index)), ...);
        }
    }
}

// A ball in flight, at the point of its trajectory where the client draws it.
struct ECSClientEarlyPointSystem::BallState {
    const NewTennisBallTrajectory& trajectory;
    const GameEntity& striker;
    float time;
    int bounces;  // at most 2
};

ECSClientEarlyPointSystem::ECSClientEarlyPointSystem(GameContext& game, GameStateContext& gameState)
    : game(game),
      uncalledStates(Needs(gameState.GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSLocalGameState)
              .NoneOf(GameStateMatcher::ECSPoint, GameStateMatcher::ECSFault, GameStateMatcher::ECSLet,
                      GameStateMatcher::ECSIntermission, GameStateMatcher::ECSOfficialReview,
                      GameStateMatcher::ECSNoReview, GameStateMatcher::ECSEndGame)))),
      runningGames(
          Needs(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSGameState, GameStateMatcher::ECSRules)
                                       .NoneOf(GameStateMatcher::ECSEndGame)))),
      localReceivers(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSReceiver, GameMatcher::ECSLocalPlayer))),
      // Exclude balls that land close to a line, because the umpire reviews those.
      validBalls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSOwner, GameMatcher::ECSBall,
                                                  GameMatcher::ECSFlightState, GameMatcher::ECSWarpedParametricTime,
                                                  GameMatcher::ECSValidTrajectory, GameMatcher::ECSExpectedReceiver)
                                   .NoneOf(GameMatcher::ECSCloseToLine))),
      invalidBalls(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSOwner, GameMatcher::ECSBall, GameMatcher::ECSFlightState,
                             GameMatcher::ECSWarpedParametricTime, GameMatcher::ECSExpectedReceiver)
              .NoneOf(GameMatcher::ECSValidTrajectory, GameMatcher::ECSCloseToLine, GameMatcher::ECSServing))),
      // Used only when a recorded match is replayed: balls that will land out or in the net. Excludes balls that have
      // just been struck, because their ECSWarpedParametricTime still belongs to the previous flight.
      invalidReplayedBalls(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSOwner, GameMatcher::ECSBall, GameMatcher::ECSFlightState,
                                           GameMatcher::ECSWarpedParametricTime)
                            .NoneOf(GameMatcher::ECSValidTrajectory, GameMatcher::ECSCloseToLine,
                                    GameMatcher::ECSServing, GameMatcher::ECSStrokeCollision))) {}

void ECSClientEarlyPointSystem::Execute() {
    for (GameStateEntity* local : uncalledStates) {
        for (GameStateEntity* rules : runningGames) ExecuteForState(*local, *rules);
    }
}

ECSClientEarlyPointSystem::BallState ECSClientEarlyPointSystem::GetBallState(const GameEntity& ball) const {
    const NewTennisBallTrajectory& trajectory = ball.eCSFlightState().Trajectory();
    const float time = ball.eCSWarpedParametricTime().ParametricTime;
    const int bounces = (time > trajectory.TimeTillNthBounce(1)) + (time > trajectory.TimeTillNthBounce(2));
    return {trajectory, *game.GetEntitiesWithECSPlayer(ball.eCSOwner().Id).SingleEntity(), time, bounces};
}

void ECSClientEarlyPointSystem::ExecuteForState(GameStateEntity& local, const GameStateEntity& rules) {
    // Stop judging balls as soon as a point, fault or let has been called.
    for (GameEntity* ball : validBalls) {
        if (uncalledStates.Contains(&local)) JudgeValidBall(local, GetBallState(*ball));
    }
    for (GameEntity* ball : invalidBalls) {
        if (uncalledStates.Contains(&local)) JudgeInvalidBall(local, rules, GetBallState(*ball));
    }
    if (!rules.isECSReplay()) return;
    // In a replay of a recorded match, the client doesn't know who will play a ball. Therefore, it waits until the ball
    // bounces before it calls a fault or a point for a bad stroke.
    for (GameEntity* ball : invalidReplayedBalls) {
        if (uncalledStates.Contains(&local) && BouncesInThisFrame(*ball))
            CallBadShot(local, GetBallState(*ball).striker);
    }
}

// A good stroke wins the point as soon as the receiver can't return the ball any more.
void ECSClientEarlyPointSystem::JudgeValidBall(GameStateEntity& local, const BallState& ball) {
    if (ball.striker.hasECSServer() && ball.trajectory.IsLet()) return local.setECSLet(true);
    for (const GameEntity* receiver : localReceivers) {
        const float lead = ball.trajectory.PositionAtTime(ball.time).z - receiver->eCSPosition().Position.z;
        const bool isPast = ball.trajectory.VelocityAtTime(ball.time).z >= 0.0f ? lead > 0.0f : -lead > 0.0f;
        const bool isWon = receiver->hasECSStrokeContact() ? receiver->isECSMissedStroke() || ball.bounces == 2
                                                           : isPast || ball.bounces > 0;
        if (isWon) return local.AddECSPoint(ball.striker.eCSTeam().Team);
    }
}

// A bad stroke loses the point as soon as the ball has bounced, or has left the court while nobody is about to play it.
void ECSClientEarlyPointSystem::JudgeInvalidBall(GameStateEntity& local, const GameStateEntity& rules,
                                                 const BallState& ball) {
    bool isDecided = ball.bounces > 0 && ball.striker.isECSLocalPlayer();
    for (const GameEntity* receiver : localReceivers) {
        const Platform::Vector3 position = ball.trajectory.PositionAtTime(ball.time);
        const bool isOut = !rules.eCSRules().Rules->GetCourtLimits().Contains({position.x, position.z});
        const bool isLeft = !receiver->hasECSStrokeContact() || receiver->isECSMissedStroke();
        isDecided = isDecided || ball.bounces > 0 || (isLeft && isOut);
    }
    if (isDecided) CallBadShot(local, ball.striker);
}

void ECSClientEarlyPointSystem::CallBadShot(GameStateEntity& local, const GameEntity& striker) {
    if (striker.hasECSServer() && striker.eCSServer().TimesTried == 0) {
        local.setECSFault(true);
    } else {
        local.AddECSPoint(striker.eCSTeam().GetOpponentTeam());
    }
}

ECSClientGameStateSystems::ECSClientGameStateSystems(Contexts& contexts) : Feature("Client Gamae State Systems") {
    Add<ECSClientGameStateSystem>(contexts.gameState(), contexts.remoteState());
    Add<ECSClientFaultSystem>(contexts.gameState());
    Add<ECSClientIntermissionSystem>(contexts.gameState());
    Add<ECSClientLetSystem>(contexts.gameState());
    Add<ECSClientOfficialReviewSystem>(contexts.gameState());
    Add<ECSClientEarlyPointSystem>(contexts.game(), contexts.gameState());
    // Run this system before the player's taps are read, because a new serve changes the area in which the player may
    // walk.
    Add<ECSInboundsUpdateSystem>(contexts.game(), contexts.gameState());
}

ECSClientRetryServeSystem::ECSClientRetryServeSystem(GameStateContext& gameState)
    : ReactiveSystem(gameState.GetGroup(GameStateMatcher::ECSRetryServe), Ecs::GroupEvent::AddedOrRemoved),
      localStates(gameState.GetGroup(GameStateMatcher::ECSLocalGameState)) {}

bool ECSClientRetryServeSystem::Filter(GameStateEntity* entity) { return entity->isECSGameState(); }

void ECSClientRetryServeSystem::Execute(const Entities& entities) {
    for (GameStateEntity* entity : entities) {
        for (GameStateEntity* local : localStates) {
            if (entity->hasECSRetryServe() && !local->hasECSRetryServe()) {
                local->AddECSRetryServe(entity->eCSRetryServe().TimesTried, entity->eCSRetryServe().IsLet);
            } else if (local->hasECSRetryServe()) {
                local->RemoveECSRetryServe();
            }
        }
    }
}

}  // namespace Gameplay

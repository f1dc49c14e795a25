#include "court/presentation/ball/physics/ECSBallPhysicsVisualSystems.h"

#include <algorithm>

#include "court/presentation/ball/physics/BallPhysicsController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"

namespace Gameplay {

using Platform::Vector3;

namespace {

void EndPhysics(GameEntity& ball) {
    ball.setECSPhysics(false);
    ball.eCSBallPhysics().Value->DisablePhysics();
}

// Returns whether the ball has been hit in this step. It isn't enough to check whether the player is swinging, because
// the swing still continues when the ball has already flown off the court.
bool IsJustStruck(const GameEntity& ball) {
    return ball.hasECSStrokeCollision() || ball.eCSWarpedParametricTime().LastFrameParametricTime <= 0.0f;
}

}  // namespace

ECSBallPhysicsEnableSystem::ECSBallPhysicsEnableSystem(GameContext& game, GameStateContext& gameState)
    : balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState,
                                             GameMatcher::ECSWarpedParametricTime, GameMatcher::ECSBallPhysics)
                              .NoneOf(GameMatcher::ECSPhysics))),
      receivers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSReceiver))),
      rules(gameState.GetGroup(GameStateMatcher::ECSRules)) {}

void ECSBallPhysicsEnableSystem::Execute() {
    for (GameEntity* ball : balls) {
        bool hasLeft = false;
        for (const GameEntity* receiver : receivers) {
            for (const GameStateEntity* match : rules) hasLeft = hasLeft || HasLeftGame(*ball, *receiver, *match);
        }
        if (!hasLeft) continue;
        const NewTennisBallTrajectory& flight = ball->eCSFlightState().Trajectory();
        const float now = ball->eCSWarpedParametricTime().ParametricTime;
        ball->setECSPhysics(true);
        ball->eCSBallPhysics().Value->EnablePhysics(flight.PositionAtTime(now), flight.VelocityAtTime(now));
    }
}

bool ECSBallPhysicsEnableSystem::InsideDangerZone(Vector3 position, const GameStateEntity& rulesEntity) {
    return std::ranges::any_of(rulesEntity.eCSRules().Rules->GetDangerRects(),
                               [&](const Platform::Rect& zone) { return zone.Contains({position.x, position.z}); });
}

bool ECSBallPhysicsEnableSystem::HasLeftGame(const GameEntity& ball, const GameEntity& receiver,
                                             const GameStateEntity& match) {
    const NewTennisBallTrajectory& flight = ball.eCSFlightState().Trajectory();
    const float now = ball.eCSWarpedParametricTime().ParametricTime;
    const Vector3 position = flight.PositionAtTime(now);
    const Vector3 bounce = flight.BouncePosition(1);
    const Platform::Rect court = match.eCSRules().Rules->GetCourtLimits();
    const bool bouncedIn = court.Contains({bounce.x, bounce.z});
    if (!court.Contains({position.x, position.z})) return true;
    if (receiver.isECSMissedStroke() && !bouncedIn) return true;
    if (!InsideDangerZone(position, match)) return false;
    if (!ball.isECSValidTrajectory() || now > flight.TimeTillNthBounce(2)) return true;
    const bool isPast = now > flight.TimeTillNthBounce(1) || !bouncedIn;
    return isPast && !receiver.hasECSStrokeContact();
}

ECSBallPhysicsDisableSystem::ECSBallPhysicsDisableSystem(GameContext& game, GameStateContext& gameState)
    : game(game),
      ballsOutOfPlay(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSBallPhysics, GameMatcher::ECSPhysics)
                            .NoneOf(GameMatcher::ECSInGame))),
      strikers(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSPlayer, GameMatcher::ECSStroking))),
      rallyStarts(gameState.GetGroup(
          GameStateMatcher::AnyOf(GameStateMatcher::ECSStartRally, GameStateMatcher::ECSRetryServe))),
      shownStates(gameState.GetGroup(GameStateMatcher::ECSLocalGameState)) {}

void ECSBallPhysicsDisableSystem::Execute() {
    if (!rallyStarts.Empty()) {
        for (GameEntity* ball : ballsOutOfPlay) EndPhysics(*ball);
    }
    for (GameEntity* striker : strikers) {
        for (GameEntity* ball : game.GetEntitiesWithECSOwner(striker->eCSPlayer().Id)) {
            if (!ball->hasECSBall() || !ball->isECSPhysics() || !IsJustStruck(*ball)) continue;
            EndPhysics(*ball);
            // Report the states of these entities to analytics, because this is a bug: a ball that a player can still
            // hit should never have been treated as out of play.
            ball->setECSDebugEntity(true);
            striker->setECSDebugEntity(true);
            for (GameStateEntity* state : shownStates) state->setECSDebugEntity(true);
        }
    }
}

ECSBallPhysicsVisualSystems::ECSBallPhysicsVisualSystems(Contexts& contexts) : Feature("Ball Physics Visual Systems") {
    Add<ECSBallPhysicsEnableSystem>(contexts.game(), contexts.gameState());
    Add<ECSBallPhysicsDisableSystem>(contexts.game(), contexts.gameState());
}

}  // namespace Gameplay

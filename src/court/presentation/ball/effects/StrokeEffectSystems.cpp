#include "court/presentation/ball/effects/StrokeEffectSystems.h"

#include "court/presentation/aim/ITrajectoryVisualController.h"
#include "court/presentation/ball/BallVisualController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/practice.h"
#include "gameplay/simulation/receive/IReceivePositionWaitTimerUtil.h"
#include "gameplay/simulation/strokes/StrokeTypeExtensionUtil.h"
#include "model/cards/attributes/GameplayAttributes.h"

namespace Gameplay {

namespace {

Platform::Ref<Platform::ParticleSystem> FlashOf(StrokeType stroke, const ECSGameEffectsVisualComponent& effects) {
    using namespace StrokeTypeExtensionUtil;
    return IsSuperStrong(stroke) ? effects.HitSuperStrongParticleSystem
           : IsStrong(stroke)    ? effects.HitStrongParticleSystem
           : IsMedium(stroke)    ? effects.HitMediumParticleSystem
           : IsWeak(stroke)      ? effects.HitWeakParticleSystem
                                 : nullptr;
}

}  // namespace

ECSBallStrokeContactVisualSystem::ECSBallStrokeContactVisualSystem(GameContext& game)
    : game(game),
      strokes(Needs(game.GetGroup(GameMatcher::ECSStrokeCollision))),
      balls(game.GetGroup(GameMatcher::ECSBallVisual)) {}

void ECSBallStrokeContactVisualSystem::Execute() {
    for (const GameEntity* stroke : strokes) {
        const int32_t id = stroke->eCSStrokeCollision().PlayerId;
        for (const GameEntity* striker : game.GetEntitiesWithECSStroking(id)) {
            for (const GameEntity* effects : game.GetEntitiesWithECSGameEffectsVisual(id)) {
                const auto flash = FlashOf(striker->eCSStroking().StrokeType, effects->eCSGameEffectsVisual());
                if (!flash) continue;
                for (const GameEntity* ball : balls) {
                    flash->Object().transform.SetPosition(ball->eCSBallVisual().Position());
                    flash->Object().SetActive(true);
                    flash->Play();
                }
            }
        }
    }
}

ECSBallStrokeCollisionVisualTrailSystem::ECSBallStrokeCollisionVisualTrailSystem(
    GameContext& game, Utils::IReceivePositionWaitTimerUtil& waitTimer)
    : game(game),
      waitTimer(waitTimer),
      strokes(Needs(game.GetGroup(GameMatcher::ECSStrokeCollision))),
      drawnWays(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSTrajectoryVisual, GameMatcher::ECSVisible))) {}

void ECSBallStrokeCollisionVisualTrailSystem::Execute() {
    for (const GameEntity* stroke : strokes) {
        const ECSStrokeCollisionComponent& collision = stroke->eCSStrokeCollision();
        for (const GameEntity* ball : game.GetEntitiesWithECSBall(collision.BallId)) {
            for (const GameEntity* striker : game.GetEntitiesWithECSPlayer(collision.PlayerId)) {
                if (striker->hasECSStroking()) Follow(*ball, *striker);
            }
        }
    }
}

void ECSBallStrokeCollisionVisualTrailSystem::Follow(const GameEntity& ball, const GameEntity& striker) {
    // Start the new trail where the player hit the ball, because the old trail ends there. The visible ball has already
    // moved one step further, so move it back for a moment.
    const Vector3 seen = ball.eCSBallVisual().Position();
    ball.eCSBallVisual().SetPosition(ball.eCSFlightState().InitialPosition);
    ball.eCSBallVisual().SetTrailForce(BallVisualController::MapTrailForce(
        striker.eCSStroking().InitialVelocity, striker.eCSGameplayAttributes().CharacterAttributes->MaxShotSpeed(),
        ball.eCSFlightState().Constants.Power * game.eCSTimeScale().Factor));
    ball.eCSBallVisual().SetPosition(seen);
    if (striker.isECSLocalPlayer()) waitTimer.StartTimer();
    for (const GameEntity* way : drawnWays) way->eCSTrajectoryVisual().Visual->PlayFadeAnimation();
}

ECSBallMachineVisualTrailSystem::ECSBallMachineVisualTrailSystem(GameContext& game, TimeoutContext& timeout)
    : shots(Needs(
          timeout.GetGroup(TimeoutMatcher::AllOf(TimeoutMatcher::ECSBallMachineRequest, TimeoutMatcher::ECSExpired)
                               .NoneOf(TimeoutMatcher::ECSPaused)))),
      balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBallVisual, GameMatcher::ECSFlightState))) {}

void ECSBallMachineVisualTrailSystem::Execute() {
    constexpr float HardestShot = 50.0f;
    for (size_t i = 0; i < shots.Count(); ++i) {
        for (GameEntity* ball : balls) {
            const ECSFlightStateComponent& flight = ball->eCSFlightState();
            ball->eCSBallVisual().SetPosition(flight.InitialPosition);  // start the trail at the ball machine
            ball->eCSBallVisual().SetTrailForce(
                BallVisualController::MapTrailForce(flight.InitialVelocity, HardestShot, flight.Constants.Power));
        }
    }
}

ECSBallDisableTrailSystem::ECSBallDisableTrailSystem(GameContext& game)
    : held(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSBallVisual).NoneOf(GameMatcher::ECSFlightState))),
      flying(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSBallVisual,
                                              GameMatcher::ECSFlightState, GameMatcher::ECSWarpedParametricTime))) {}

void ECSBallDisableTrailSystem::Execute() {
    constexpr float Slow = 0.5f;
    for (const GameEntity* ball : held) ball->eCSBallVisual().Visual->ClearTrails();
    for (const GameEntity* ball : flying) {
        const NewTennisBallTrajectory& flight = ball->eCSFlightState().Trajectory();
        const float now = ball->eCSWarpedParametricTime().ParametricTime;
        const bool hasClippedNet = flight.IsLet() && now >= flight.CrossNetTime();
        if (hasClippedNet || flight.VelocityAtTime(now).Magnitude() < Slow) {
            ball->eCSBallVisual().Visual->ClearTrails();
        }
    }
}

}  // namespace Gameplay

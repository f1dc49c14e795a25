#include "court/presentation/ball/ECSBallMovementVisualSystem.h"

#include "court/presentation/FrameFraction.h"
#include "court/presentation/ball/BallVisualController.h"
#include "court/presentation/ball/physics/BallPhysicsController.h"
#include "court/presentation/characters/CharacterVisual.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/simulation/geometry/CubicPolynomialInterpolationUtil.h"
#include "gameplay/simulation/tuning/GameplayParamsAsset.h"

namespace Gameplay {

using Platform::Vector3;
using Platform::Mathf::Clamp01;

namespace {

// Returns the ball's position while the serving player bounces it before the serve. At the start and the end of each
// bounce, the ball rests in the player's hand.
Vector3 PositionInBounce(const GameEntity& server, float sinceStep) {
    const CharacterVisual& visual = *server.eCSCharacterVisual().Visual;
    const ECSServeBounceAnimationComponent& bounce = server.eCSServeBounceAnimation();
    const int32_t tick = server.eCSClock().Tick;
    const Vector3 hand = visual.GetBallSlotOnHand();
    const Vector3 leaves = visual.GetBounceLeaveContact();
    const Vector3 ground{leaves.x, 0.0f, leaves.z};
    const auto tickWithin = [](int32_t from, int32_t to, float share) {
        return from + Platform::Mathf::TruncateToInt(share * static_cast<float>(to - from));
    };
    const auto share = [&](int32_t from, int32_t to) {
        return Clamp01((static_cast<float>(tick - from) + sinceStep) / static_cast<float>(to - from));
    };
    if (tick < bounce.StartTick || tick > bounce.EndTick) return hand;
    if (tick > bounce.BackToHandTick) {
        return Lerp(ground, hand,
                    share(bounce.BackToHandTick, tickWithin(bounce.BackToHandTick, bounce.EndTick, 0.6f)));
    }
    if (tick >= bounce.LeaveHandTick) {
        return Lerp(hand, ground, share(bounce.LeaveHandTick, bounce.BackToHandTick));
    }
    return Lerp(hand, leaves, share(tickWithin(bounce.StartTick, bounce.LeaveHandTick, 0.5f), bounce.LeaveHandTick));
}

// Returns how far a tossed ball is on its way to the racket, from 0 to 1. The tick at which the racket hits the ball is
// an estimate until the serving player starts to swing.
float ShareOfToss(const GameEntity& server, float sinceStep) {
    const auto share = [](int32_t from, int32_t to, float tick) {
        return Platform::Mathf::InverseLerp(static_cast<float>(from), static_cast<float>(to), tick);
    };
    const ECSThrowAnimationComponent& toss = server.eCSThrowAnimation();
    const auto planned = [&](float tick) { return share(toss.StartTick, toss.ExpectedStrokeCollisionTick, tick); };
    const float now = static_cast<float>(server.eCSClock().Tick) + sinceStep;
    if (!server.hasECSStroking()) return planned(now);
    const ECSStrokingComponent& swing = server.eCSStroking();
    return Platform::Mathf::Lerp(planned(static_cast<float>(swing.StartTick)), 1.0f,
                                 share(swing.StartTick, swing.CollisionTick, now));
}

void Show(const GameEntity& ball) { ball.eCSBallVisual().Visual->Object().SetActive(!ball.isECSInvisible()); }

}  // namespace

ECSBallMovementVisualSystem::ECSBallMovementVisualSystem(const Platform::Time& time, GameContext& game,
                                                         const GameplayParamsAsset& gameplayParameters)
    : time(time),
      parameters(gameplayParameters),
      held(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBallVisual, GameMatcher::ECSBallPhysics)
                             .NoneOf(GameMatcher::ECSFlightState, GameMatcher::ECSPhysics))),
      tossed(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBallVisual, GameMatcher::ECSBallPhysics,
                                              GameMatcher::ECSFlightState, GameMatcher::ECSWarpedParametricTime,
                                              GameMatcher::ECSServing))),
      flying(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBallVisual, GameMatcher::ECSBallPhysics,
                                              GameMatcher::ECSFlightState, GameMatcher::ECSWarpedParametricTime)
                               .NoneOf(GameMatcher::ECSPhysics, GameMatcher::ECSServing))),
      rolling(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBallVisual, GameMatcher::ECSBallPhysics, GameMatcher::ECSPhysics))),
      waitingServers(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSCharacterVisual, GameMatcher::ECSServer)
              .NoneOf(GameMatcher::ECSServing, GameMatcher::ECSStroking, GameMatcher::ECSServeBounceAnimation))),
      bouncingServers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSCharacterVisual, GameMatcher::ECSClock,
                                                       GameMatcher::ECSServeBounceAnimation))),
      serversBeforeToss(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSCharacterVisual, GameMatcher::ECSServer, GameMatcher::ECSServing)
              .NoneOf(GameMatcher::ECSStroking, GameMatcher::ECSThrowAnimation))),
      tosses(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSThrowAnimation))) {}

float ECSBallMovementVisualSystem::NormalizedTimeBetweenFixedFrames() const { return FrameFraction(time); }

void ECSBallMovementVisualSystem::Execute() {
    const float sinceStep = NormalizedTimeBetweenFixedFrames();
    for (GameEntity* ball : held) DrawHeld(*ball, sinceStep);
    for (GameEntity* ball : tossed) {
        // In the step in which the serving player hits the ball, the match still treats the ball as tossed, but it must
        // already be drawn in flight.
        if (ball->hasECSStrokeCollision()) {
            DrawFlying(*ball, sinceStep);
        } else {
            DrawTossed(*ball, sinceStep);
        }
    }
    for (GameEntity* ball : flying) DrawFlying(*ball, sinceStep);
    for (GameEntity* ball : rolling) {
        const BallPhysicsController& body = *ball->eCSBallPhysics().Value;
        ball->eCSBallVisual().SetPosition(Lerp(body.LastPosition(), body.RigidBodyPosition(), Clamp01(sinceStep)));
    }
}

void ECSBallMovementVisualSystem::DrawHeld(GameEntity& ball, float sinceStep) const {
    Show(ball);
    for (const GameEntity* server : waitingServers) {
        ball.eCSBallVisual().SetPosition(server->eCSCharacterVisual().Visual->GetBallSlotOnHand());
    }
    for (const GameEntity* server : bouncingServers) {
        ball.eCSBallVisual().SetPosition(PositionInBounce(*server, sinceStep));
    }
    ball.eCSBallVisual().Visual->ToggleBlobShadow(false);
    ball.eCSBallVisual().Visual->ToggleRim(false);
}

void ECSBallMovementVisualSystem::DrawTossed(GameEntity& ball, float sinceStep) const {
    for (const GameEntity* server : serversBeforeToss) {
        // Move the ball to the hand gradually, because a ball that the player was bouncing can be far away from the
        // hand.
        constexpr float ToHand = 8.0f;  // metres per second
        ball.eCSBallVisual().SetPosition(MoveTowards(ball.eCSBallVisual().Position(),
                                                     server->eCSCharacterVisual().Visual->GetBallSlotOnHand(),
                                                     ToHand * time.deltaTime));
    }
    for (const GameEntity* server : tosses) {
        ball.eCSBallVisual().SetPosition(server->eCSThrowAnimation().Cubic->Get(ShareOfToss(*server, sinceStep)));
        ball.eCSBallVisual().Visual->ToggleRim(true);
    }
}

void ECSBallMovementVisualSystem::DrawFlying(GameEntity& ball, float sinceStep) const {
    Show(ball);
    const ECSWarpedParametricTimeComponent& drawn = ball.eCSWarpedParametricTime();
    const NewTennisBallTrajectory& flight = ball.eCSFlightState().Trajectory();
    const float now =
        drawn.ParametricTime + (drawn.NextFrameParametricTime - drawn.ParametricTime) * Clamp01(sinceStep);
    Vector3 position = flight.PositionAtTime(now);
    // After the ball is out of play, its calculated path continues below the ground, so keep the ball above the ground.
    if (now > flight.TimeTillBallOutOfGame()) position.y = std::max(position.y, 0.0f);
    position.y += parameters.BallRadius();
    ball.eCSBallVisual().SetPosition(position);
    ball.eCSBallVisual().Visual->ToggleBlobShadow(true);
    ball.eCSBallVisual().Visual->ToggleRim(true);
}

}  // namespace Gameplay

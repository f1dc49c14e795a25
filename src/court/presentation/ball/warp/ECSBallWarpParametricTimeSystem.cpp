#include "court/presentation/ball/warp/ECSBallWarpParametricTimeSystem.h"

#include <limits>
#include <utility>

#include "court/presentation/ball/warp/DrawnFlight.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

ECSBallWarpParametricTimeSystem::ECSBallWarpParametricTimeSystem(GameContext& game, const GameConfig& config)
    : game(game),
      config(config),
      receivers(game.GetGroup(GameMatcher::ECSReceiver)),
      strikers(game.GetGroup(GameMatcher::ECSStroking)),
      balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSWarpedParametricTime,
                                             GameMatcher::ECSFlightState, GameMatcher::ECSOwner))) {}

void ECSBallWarpParametricTimeSystem::Execute() {
    for (GameEntity* ball : balls) {
        if (!ball->isECSInGame() && !ball->hasECSEstimatedStrokeContact()) {
            DrawnFlight(*ball, game).Draw([](float time) { return time; });
            continue;
        }
        const float freeze = FreezeTime(*ball);
        if (!receivers.Empty()) {
            for (const GameEntity* receiver : receivers) DrawForReceiver(*ball, *receiver, freeze);
        } else if (!strikers.Empty()) {
            DrawForStrikers(*ball, freeze);
        } else {
            DrawBeforeReceive(*ball, freeze);
        }
    }
}

float ECSBallWarpParametricTimeSystem::FreezeTime(GameEntity& ball) const {
    float freeze = 0.0f;
    for (const GameEntity* owner : game.GetEntitiesWithECSPlayer(ball.eCSOwner().Id)) {
        for (const GameEntity* opponent : game.GetEntitiesWithECSTeam(owner->eCSTeam().GetOpponentTeam())) {
            freeze = GetFreezeReceiverParametricTime(ball, *opponent);
        }
    }
    return freeze;
}

float ECSBallWarpParametricTimeSystem::GetFreezeReceiverParametricTime(GameEntity& ball,
                                                                       const GameEntity& receiver) const {
    constexpr float ShareOfWayToGround = 0.9f;
    const NewTennisBallTrajectory& flight = ball.eCSFlightState().Trajectory();
    const bool willBePlayed = ball.isECSValidTrajectory() || ball.isECSService();
    float latest = ShareOfWayToGround * flight.TimeTillNthBounce(1);
    if (ball.hasECSEstimatedStrokeContact()) {
        if (willBePlayed) latest = std::numeric_limits<float>::infinity();
        const int32_t ticks = ball.eCSEstimatedStrokeContact().TicksFromInitialPosition;
        return std::min(latest, DrawnFlight(ball, game).TimeOfTicks(ticks));
    }
    if (!willBePlayed) return latest;
    const float depth = receiver.hasECSMovement() ? receiver.eCSMovement().ParametricInitialPosition.z
                                                  : receiver.eCSPosition().Position.z;
    return flight.TimeAtPosition({0.0f, 0.0f, depth}, 0.0f, 1.0f, 0.01f, 100);
}

float ECSBallWarpParametricTimeSystem::GetTimeWarpSlowdownParametricTime(GameEntity& ball,
                                                                         const GameEntity& strokeContactEntity) const {
    return DrawnFlight(ball, game).TimeOfContact(strokeContactEntity.eCSStrokeContact());
}

void ECSBallWarpParametricTimeSystem::DrawForReceiver(GameEntity& ball, const GameEntity& receiver,
                                                      float freeze) const {
    const BallVisualParamesAsset& curves = config.BallVisualParameters;
    const DrawnFlight flight(ball, game);
    ECSWarpedParametricTimeComponent& drawn = ball.eCSWarpedParametricTime();
    const float delay = drawn.ParametricTimeOffset;
    if (!receiver.hasECSStrokeContact()) {
        if (flight.NextStep() < freeze) return DrawBeforeReceive(ball, freeze);
        // No stroke is planned for this ball, so the drawn ball doesn't have to wait for the receiver's racket. Let it
        // fly on, as far behind the simulated ball as it is now.
        const float waited = delay - curves.TranslatedBallParametricVisualTimeWithLatencyBeforeReceive(delay, freeze);
        flight.Draw([waited](float time) { return time - waited; });
        return;
    }
    const float contact = GetTimeWarpSlowdownParametricTime(ball, receiver);
    if (receiver.isECSMissedStroke()) {
        const float tolerance = flight.Power() * game.eCSTimeScale().Factor *
                                GameplayParamsAsset::StrokeToleranceForEntity(ball, config.Parameters);
        flight.Draw([&](float time) {
            return curves.TranslatedBallParametricVisualTimeWithLatencyAfterReceive(time, delay, drawn.StrokeMissOffset,
                                                                                    freeze, contact, tolerance);
        });
        return;
    }
    float latest = contact;
    if (receiver.hasECSStroking()) {
        const ECSStrokingComponent& stroke = receiver.eCSStroking();
        latest += 0.5f * flight.TimeOfTicks(stroke.CollisionTick - stroke.StartTick);
    }
    flight.Draw([&](float time) {
        return std::min(latest, curves.TranslatedBallParametricVisualTimeWithLatencyAfterReceiveUntilStroke(
                                    time, delay, freeze, contact));
    });
    drawn.StrokeMissOffset = flight.NextStep();  // if the receiver misses, the ball flies on from here
}

void ECSBallWarpParametricTimeSystem::DrawForStrikers(GameEntity& ball, float freeze) const {
    for (const GameEntity* striker : strikers) {
        if (!striker->hasECSStrokeContact()) continue;
        return DrawnFlight(ball, game).DrawUntilHit(GetTimeWarpSlowdownParametricTime(ball, *striker), *striker);
    }
    for (const GameEntity* striker : strikers) {
        // This player has already hit the ball and is only finishing the swing, so the ball is on its way to the
        // opponent.
        if (striker->eCSPlayer().Id == ball.eCSOwner().Id) return DrawBeforeReceive(ball, freeze);
    }
    // The remote opponent has hit the ball, but this client will learn the ball's new flight path at least one step
    // later. Keep the ball moving until then.
    ECSWarpedParametricTimeComponent& drawn = ball.eCSWarpedParametricTime();
    const float step = drawn.NextFrameParametricTime - drawn.ParametricTime;
    drawn.LastFrameParametricTime = std::exchange(drawn.ParametricTime, drawn.NextFrameParametricTime);
    for (const GameEntity* striker : strikers) {
        if (striker->eCSClock().Tick <= striker->eCSStroking().CollisionTick + 1) drawn.NextFrameParametricTime += step;
    }
}

void ECSBallWarpParametricTimeSystem::DrawBeforeReceive(GameEntity& ball, float freeze) const {
    const DrawnFlight flight(ball, game);
    flight.Draw([&](float time) {
        return config.BallVisualParameters.TranslatedBallParametricVisualTimeWithLatencyBeforeReceive(time, freeze);
    });
    // Remember the moment in the flight from which the drawn ball continues once the receiver is known. Use the next
    // step's time, because the ball's position for that step is already set.
    ball.eCSWarpedParametricTime().ParametricTimeOffset = flight.NextStep();
}

}  // namespace Gameplay

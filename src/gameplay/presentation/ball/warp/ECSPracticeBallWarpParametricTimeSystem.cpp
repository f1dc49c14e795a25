/*
 * Chooses the moment of its flight at which each ball is drawn, so that the picture can be warped
 * around the contact with a racket. On each run a ball takes one of three ways: towards a
 * receiving local player, towards a local player who is in the middle of a stroke, or unwarped.
 * The first two bend time around a planned contact, the last one draws the flight as it is.
 */
#include "gameplay/presentation/ball/warp/ECSPracticeBallWarpParametricTimeSystem.h"

#include "gameplay/presentation/ball/warp/DrawnFlight.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

ECSPracticeBallWarpParametricTimeSystem::ECSPracticeBallWarpParametricTimeSystem(GameContext& game,
                                                                                 const GameConfig& config)
    : game(game),
      config(config),
      balls(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState, GameMatcher::ECSWarpedParametricTime))),
      receivers(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSLocalPlayer, GameMatcher::ECSReceiver, GameMatcher::ECSStrokeContact))),
      strikers(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSLocalPlayer, GameMatcher::ECSStroking).NoneOf(GameMatcher::ECSStroked))) {}

void ECSPracticeBallWarpParametricTimeSystem::Execute() {
    for (GameEntity* ball : balls) {
        const DrawnFlight flight(*ball, game);
        // The tolerance grows with the power of the flight and with the game's time scale: at a
        // factor of 0.5 it is half as wide.
        const float tolerance = flight.Power() * game.eCSTimeScale().Factor *
                                GameplayParamsAsset::StrokeToleranceForEntity(*ball, config.Parameters);
        // Both warped ways share this. The time is bent around the contact first and cut off at
        // the latest moment afterwards, so the cap holds whatever the curve gives.
        const auto draw = [&](float contact, float latest) {
            flight.Draw([&](float time) {
                return std::min(
                    latest, config.BallVisualParameters.TranslatedBallParametricVisualTime(time, contact, tolerance));
            });
        };
        const bool comes = ball->isECSInGame() && !ball->isECSLocal();
        if (comes && !receivers.Empty()) {
            for (const GameEntity* receiver : receivers) {
                // Infinity means no cap.
                draw(GetTimeWarpSlowdownParametricTime(*ball, *receiver), std::numeric_limits<float>::infinity());
            }
        } else if (comes && !strikers.Empty() && ball->hasECSStrokeContact()) {
            // The toss of a serve planned it.
            const float contact = GetTimeWarpSlowdownParametricTime(*ball, *ball);
            for (const GameEntity* striker : strikers) {
                const ECSStrokingComponent& stroke = striker->eCSStroking();
                // The drawn ball may pass the contact by half the stroke's length at most: with 12
                // ticks from start to collision, by the time of 6 ticks.
                draw(contact, contact + 0.5f * flight.TimeOfTicks(stroke.CollisionTick - stroke.StartTick));
            }
        } else {
            flight.Draw([](float time) { return time; });
            if (!ball->isECSInGame() || !ball->isECSLocal()) continue;
            // Both offsets take the present time of a local ball in play. Other balls leave before
            // this and keep theirs.
            ECSWarpedParametricTimeComponent& drawn = ball->eCSWarpedParametricTime();
            drawn.ParametricTimeOffset = drawn.StrokeMissOffset = flight.Now();
        }
    }
}

float ECSPracticeBallWarpParametricTimeSystem::GetTimeWarpSlowdownParametricTime(
    GameEntity& ball, const GameEntity& strokeContactEntity) const {
    return DrawnFlight(ball, game).TimeOfContact(strokeContactEntity.eCSStrokeContact());
}

}  // namespace Gameplay

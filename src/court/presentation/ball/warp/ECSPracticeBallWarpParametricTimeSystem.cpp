/*
 * Chooses the drawn time of each ball from what the local player is doing. While the player is
 * receiving, an incoming ball is warped around the planned contact; during the swing it is drawn
 * until the hit; otherwise it follows the simulated time unchanged. All three cases write through
 * DrawnFlight into the ball's warp component.
 */
#include "court/presentation/ball/warp/ECSPracticeBallWarpParametricTimeSystem.h"

#include "court/presentation/ball/warp/DrawnFlight.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

// Players with ECSStroked are left out, so the ball stops being held for the swing as soon as that
// flag is set.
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
        // The power converts the tolerance into the trajectory's own time, the unit in which
        // contact is measured too.
        const float tolerance = flight.Power() * game.eCSTimeScale().Factor *
                                GameplayParamsAsset::StrokeToleranceForEntity(*ball, config.Parameters);
        const bool comes = ball->isECSInGame() && !ball->isECSLocal();
        if (comes && !receivers.Empty()) {
            for (const GameEntity* receiver : receivers) {
                const float contact = GetTimeWarpSlowdownParametricTime(*ball, *receiver);
                flight.Draw([&](float time) {
                    return config.BallVisualParameters.TranslatedBallParametricVisualTime(time, contact, tolerance);
                });
            }
        } else if (comes && !strikers.Empty() && ball->hasECSStrokeContact()) {
            // The contact is read from the ball itself here, not from the striker, which is why
            // the branch requires the ball to have ECSStrokeContact.
            for (const GameEntity* striker : strikers) {
                flight.DrawUntilHit(GetTimeWarpSlowdownParametricTime(*ball, *ball), *striker);
            }
        } else {
            flight.Draw([](float time) { return time; });
            if (!ball->isECSInGame() || !ball->isECSLocal()) continue;
            ECSWarpedParametricTimeComponent& drawn = ball->eCSWarpedParametricTime();
            // While the local player's own shot is in flight, both offsets follow the current
            // flight time. Other balls keep the offsets they have.
            drawn.ParametricTimeOffset = drawn.StrokeMissOffset = flight.Now();
        }
    }
}

float ECSPracticeBallWarpParametricTimeSystem::GetTimeWarpSlowdownParametricTime(
    GameEntity& ball, const GameEntity& strokeContactEntity) const {
    return DrawnFlight(ball, game).TimeOfContact(strokeContactEntity.eCSStrokeContact());
}

}  // namespace Gameplay

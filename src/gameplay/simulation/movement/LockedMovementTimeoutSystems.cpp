/*
 * Uses timers to unlock players whose movement is locked while they receive a ball. The first
 * system creates timers for receive inputs. The second one reacts to them: a stroke destroys the
 * player's timers, while an expired timer clears the player's lock. The timer entities connect the
 * two systems and carry the player's ID.
 */
#include "gameplay/simulation/movement/LockedMovementTimeoutSystems.h"

#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "flight/FixedStep.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

using Platform::Mathf::TruncateToInt;

// The two ball groups differ only in ECSStrokeContact. A ball is therefore in at most one of them,
// and gets at most one timer for each receive input.
ECSLockedMovementTimeoutCreateSystem::ECSLockedMovementTimeoutCreateSystem(const GameConfig& config, GameContext& game,
                                                                           InputContext& input, TimeoutContext& timeout)
    : config(config),
      timeout(timeout),
      receives(input.GetGroup(InputMatcher::ECSReceiveBallInput)),
      reachableBalls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState,
                                                      GameMatcher::ECSBallScore, GameMatcher::ECSStrokeContact))),
      lostBalls(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState, GameMatcher::ECSBallScore)
                            .NoneOf(GameMatcher::ECSStrokeContact))) {}

void ECSLockedMovementTimeoutCreateSystem::Execute() {
    const float step = FixedStep::Seconds();
    for (const InputEntity* receive : receives) {
        const int32_t playerId = receive->eCSReceiveBallInput().OwnerId;
        for (const GameEntity* ball : reachableBalls) {
            // The tolerance is in seconds, but the timer counts ticks. With a step of 0.02 s, a
            // tolerance of 0.25 s adds 12 ticks, because the fraction is cut off.
            const float tolerance = GameplayParamsAsset::StrokeToleranceForEntity(*ball, config.Parameters);
            CreateTimeout(playerId,
                          ball->eCSStrokeContact().TicksFromInitialPosition + TruncateToInt(tolerance / step));
        }
        for (const GameEntity* ball : lostBalls) {
            // There is no contact to wait for, so the lock lasts until the second bounce, after
            // which a ball can't be returned under the rules of tennis.
            CreateTimeout(playerId, TruncateToInt(ball->eCSFlightState().Trajectory().TimeTillNthBounce(2) / step));
        }
    }
}

void ECSLockedMovementTimeoutCreateSystem::CreateTimeout(int32_t playerId, int32_t ticks) const {
    TimeoutEntity* timer = timeout.CreateEntity();
    timer->AddECSFixedTimer(ticks);
    // ECSLockedMovementRemoveSystem doesn't destroy timers because they have expired. If one
    // stayed around, it would unlock the player again on each run.
    timer->setECSDestroyWhenExpired(true);
    timer->AddECSResumeLockedMovement(playerId);
}

ECSLockedMovementRemoveSystem::ECSLockedMovementRemoveSystem(GameContext& game, InputContext& input,
                                                             TimeoutContext& timeout)
    : game(game),
      timeout(timeout),
      strokes(input.GetGroup(InputMatcher::ECSStrokeInput)),
      expired(timeout.GetGroup(
          TimeoutMatcher::AllOf(TimeoutMatcher::ECSResumeLockedMovement, TimeoutMatcher::ECSExpired))) {}

void ECSLockedMovementRemoveSystem::Execute() {
    // Strokes come first, so that a timer which expires in the same tick as the stroke is
    // destroyed before the loop below looks for expired ones.
    for (const InputEntity* stroke : strokes) {
        // After a stroke, the player can move again as soon as their racket hits the ball. The timer that would let
        // them move later is no longer needed.
        for (TimeoutEntity* timer : timeout.GetEntitiesWithECSResumeLockedMovement(stroke->eCSStrokeInput().OwnerId)) {
            timer->Destroy();
        }
    }
    for (const TimeoutEntity* timer : expired) {
        for (GameEntity* player : game.GetEntitiesWithECSPlayer(timer->eCSResumeLockedMovement().PlayerId)) {
            player->setECSLockedMovement(false);
            // Clear these flags, too. Otherwise, ECSGiveUpVisualSystem would lock the player's movement again.
            player->setECSGiveUp(false);
            player->setECSFlyBy(false);
        }
    }
}

}  // namespace Gameplay

/*
 * Limits how long the match waits for the receiver's report after a stroke. When a stroke's delay
 * expires, a timeout entity is created for the ball and the opposing team. An approved report
 * destroys it; otherwise its timer runs out.
 */
#include "gameplay/rules/timers/ReceivePositionTimeoutSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/rules/timers/TimeoutTicks.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

ECSReceivePositionTimeoutCancelSystem::ECSReceivePositionTimeoutCancelSystem(InputContext& input,
                                                                             TimeoutContext& timeout)
    : reports(
          Needs(input.GetGroup(InputMatcher::AllOf(InputMatcher::ECSPreReceiveBallInput, InputMatcher::ECSApproved)))),
      timeouts(Needs(timeout.GetGroup(TimeoutMatcher::ECSReceivePositionTimeout))) {}

void ECSReceivePositionTimeoutCancelSystem::Execute() {
    if (reports.Empty()) return;
    // Reports aren't matched to a ball or team: a single one ends all waits.
    for (TimeoutEntity* entity : timeouts) entity->Destroy();
}

ECSReceivePositionTimeoutCreateSystem::ECSReceivePositionTimeoutCreateSystem(const GameConfig& config,
                                                                             GameContext& game, TimeoutContext& timeout)
    : config(config),
      game(game),
      timeout(timeout),
      strokes(
          Needs(timeout.GetGroup(TimeoutMatcher::AllOf(TimeoutMatcher::ECSStrokeDelay, TimeoutMatcher::ECSExpired)))) {}

void ECSReceivePositionTimeoutCreateSystem::Execute() {
    for (const TimeoutEntity* stroke : strokes) {
        const ECSStrokeDelayComponent& delay = stroke->eCSStrokeDelay();
        // Exactly one entity must have this player id, since the result is dereferenced without a
        // check.
        const GameEntity& striker = *game.GetEntitiesWithECSPlayer(delay.PlayerId).SingleEntity();
        TimeoutEntity* wait = timeout.CreateEntity();
        wait->AddECSReceivePositionTimeout(delay.BallId, striker.eCSTeam().GetOpponentTeam());
        // ECSStrokeFlightTimeoutCreateSystem computes the same number of ticks to make the
        // flight's timeout last longer than this one. Change both together.
        wait->AddECSFixedTimer(TimeoutTicks(config.Parameters.LatencyTolerance()));
        wait->setECSDestroyWhenExpired(true);
    }
}

}  // namespace Gameplay

#include "court/modes/practice/rounds/ECSPracticeRoundStatsAccumulatorSystem.h"

#include "court/modes/practice/machine/BallMachineRequestSystems.h"
#include "court/modes/practice/rounds/FlightMoments.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/practice.h"

namespace Gameplay {

ECSPracticeRoundStatsAccumulatorSystem::ECSPracticeRoundStatsAccumulatorSystem(Contexts& contexts)
    : game(contexts.game()),
      gameState(contexts.gameState()),
      lessons(Needs(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSPracticePointsRoundStats,
                                                               GameStateMatcher::ECSPracticePointsStepStats)))),
      hits(game.GetGroup(GameMatcher::ECSTargetHitEvent)),
      scores(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPracticeScore, GameMatcher::ECSPracticeScoreOnTargetHit))),
      visuals(game.GetGroup(GameMatcher::ECSTargetHitVisual)),
      dueRequests(DueBallMachineRequests(contexts.timeout())),
      receivers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSStrokeContact))),
      ballsGoingOut(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState).NoneOf(GameMatcher::ECSLandInbounds))),
      strokes(contexts.input().GetGroup(InputMatcher::ECSStrokeInput)),
      stopwatches(contexts.timeout().GetGroup(TimeoutMatcher::ECSStopwatch)) {}

void ECSPracticeRoundStatsAccumulatorSystem::Execute() {
    ECSPracticePointsRoundStatsComponent tick;
    tick.Hits = CountLandings(GroundTargetType::Score);
    tick.InCourtMisses = CountLandings(GroundTargetType::Trigger);
    tick.SideCourtMisses = CountLandings(GroundTargetType::Out);
    tick.MissedSwipes = CountSwipeMisses();
    tick.OutOfCourtMisses = CountOutOfCourtMisses();
    for (const InputEntity* stroke : strokes) {
        tick.NormalizedStrokeSpeedAccumulator += stroke->eCSStrokeInput().SwipeNormalizedSpeed;
        ++tick.Strokes;
    }
    const auto addTo = [&tick](auto& stats) {
        stats.Hits += tick.Hits;
        stats.InCourtMisses += tick.InCourtMisses;
        stats.SideCourtMisses += tick.SideCourtMisses;
        stats.OutOfCourtMisses += tick.OutOfCourtMisses;
        stats.MissedSwipes += tick.MissedSwipes;
        stats.NormalizedStrokeSpeedAccumulator += tick.NormalizedStrokeSpeedAccumulator;
        stats.Strokes += tick.Strokes;
    };
    for (GameStateEntity* lesson : lessons) {
        addTo(lesson->eCSPracticePointsRoundStats());
        addTo(lesson->eCSPracticePointsStepStats());
        for (const TimeoutEntity* stopwatch : stopwatches) {
            lesson->eCSPracticePointsStepStats().ElapsedTime = stopwatch->eCSStopwatch().ElapsedTime;
        }
    }
}

int32_t ECSPracticeRoundStatsAccumulatorSystem::CountLandings(GroundTargetType type) const {
    int32_t count = 0;
    for (const GameEntity* target : hits) {
        if (target->eCSTargetHitEvent().TargetType == type)
            count += static_cast<int32_t>(scores.Count() * visuals.Count());
    }
    return count;
}

int32_t ECSPracticeRoundStatsAccumulatorSystem::CountSwipeMisses() const {
    return static_cast<int32_t>(dueRequests.Count() * receivers.Count());
}

int32_t ECSPracticeRoundStatsAccumulatorSystem::CountOutOfCourtMisses() const {
    int32_t count = 0;
    for (const GameEntity* ball : ballsGoingOut) {
        const auto& areas = gameState.GetEntitiesWithECSInboundsArea(ball->eCSOwner().Id);
        if (IsSeenToGoOut(*ball, game)) count += static_cast<int32_t>(areas.Size());
    }
    return count;
}

}  // namespace Gameplay

#include "court/modes/practice/rounds/ECSPracticeAnalyticsSystems.h"

#include "court/modes/practice/rounds/ECSPracticeRoundStatsAccumulatorSystem.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/practice.h"
#include "flight/FixedStep.h"

namespace Gameplay {

namespace {

const Ecs::Group<GameEntity>& ValidEvents(const PracticeWorld& world, Ecs::ComponentMatcher<GameEntity> event) {
    return world.contexts.game().GetGroup(GameMatcher::AllOf(event, GameMatcher::ECSPracticeValidEvent));
}

// Converts the results in an event to the analytics' format.
template <class Event>
Analytics::PracticeCounts CountsOf(const Event& event) {
    return {static_cast<int32_t>(event.ElapsedTime), event.TotalPoints, event.BallsWithPoints,
            event.BallsWithoutPoints};
}

}  // namespace

ECSPracticeAnalyticsSystems::ECSPracticeAnalyticsSystems(const PracticeWorld& world)
    : Feature("Practice Analytics Systems") {
    Add<ECSPracticeStartTrainingAnalyticsSystem>(world);
    Add<ECSPracticeEndTrainingAnalyticsSystem>(world);
    Add<ECSPracticeInterruptTrainingAnalyticsSystem>(world);
    Add<ECSPracticeBallHitAnalyticsSystem>(world);
    Add<ECSPracticePointsTargetSequenceRoundChangeAnalyticsSystem>(world);
}

ECSPracticeStartTrainingAnalyticsSystem::ECSPracticeStartTrainingAnalyticsSystem(const PracticeWorld& world)
    : analytics(world.analytics), events(Needs(ValidEvents(world, GameMatcher::ECSPracticeEnterEvent))) {}

void ECSPracticeStartTrainingAnalyticsSystem::Execute() {
    for (size_t i = 0; i < events.Count(); ++i) analytics.TrainingCampEnter();
}

ECSPracticeEndTrainingAnalyticsSystem::ECSPracticeEndTrainingAnalyticsSystem(const PracticeWorld& world)
    : analytics(world.analytics), events(Needs(ValidEvents(world, GameMatcher::ECSPracticeEndEvent))) {}

void ECSPracticeEndTrainingAnalyticsSystem::Execute() {
    for (const GameEntity* event : events) {
        analytics.TrainingCampEnd(CountsOf(event->eCSPracticeEndEvent()));
        analytics.ResetPracticeMemory();
    }
}

ECSPracticeInterruptTrainingAnalyticsSystem::ECSPracticeInterruptTrainingAnalyticsSystem(const PracticeWorld& world)
    : analytics(world.analytics), events(Needs(ValidEvents(world, GameMatcher::ECSPracticeExitEvent))) {}

void ECSPracticeInterruptTrainingAnalyticsSystem::Execute() {
    for (const GameEntity* event : events) {
        analytics.TrainingCampInterruptedOnExit(CountsOf(event->eCSPracticeExitEvent()));
        analytics.ResetPracticeMemory();
    }
}

ECSPracticeBallHitAnalyticsSystem::ECSPracticeBallHitAnalyticsSystem(const PracticeWorld& world)
    : analytics(world.analytics),
      players(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSLocalPlayer, GameMatcher::ECSPosition))),
      balls(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState, GameMatcher::ECSOwner))),
      events(Needs(world.contexts.game().GetGroup(GameMatcher::ECSPracticeHitBallEvent))),
      hits(world.contexts.game().GetGroup(GameMatcher::ECSTargetHitEvent)),
      misses(world.contexts.game().GetGroup(GameMatcher::ECSTargetMissEvent)),
      runningPractices(Needs(
          world.contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSPracticeScore, GameMatcher::ECSClock)))) {}

void ECSPracticeBallHitAnalyticsSystem::Execute() {
    for (const GameEntity* player : players) {
        for (const GameEntity* ball : balls) {
            if (ball->eCSOwner().Id != player->eCSPlayer().Id) continue;
            for (GameEntity* event : events) {
                if (!ball->isECSLandInbounds() || !misses.Empty()) Settle(*event, *ball, 0);
                for (const GameEntity* target : hits) {
                    if (!event->isECSPracticeValidEvent())
                        Settle(*event, *ball, target->eCSTargetHitEvent().GetTotalPoints());
                }
            }
        }
    }
}

void ECSPracticeBallHitAnalyticsSystem::Settle(GameEntity& event, const GameEntity& ball, int32_t points) const {
    ECSPracticeHitBallEventComponent& hit = event.eCSPracticeHitBallEvent();
    // Add the landing point, which wasn't known yet when the stroke was recorded.
    hit.BallLandingPosition = ball.eCSFlightState().Trajectory().BouncePosition(1);
    hit.BallLandedInbounds = ball.isECSLandInbounds();
    hit.BallPoints = points;
    event.setECSPracticeValidEvent(true);
    SendHitBall(hit);
}

void ECSPracticeBallHitAnalyticsSystem::SendHitBall(const ECSPracticeHitBallEventComponent& hit) const {
    for (const GameEntity* practice : runningPractices) {
        analytics.TrainingCampHitBall({hit.BallSpeed, hit.BallSpeedOut, hit.Distance, hit.BallHeight,
                                       hit.BallRelativeHeight, hit.PlayerPosition, hit.BallLandingPosition,
                                       hit.BallLandedInbounds, hit.BallPoints});
        const ECSPracticeScoreComponent& score = practice->eCSPracticeScore();
        const float seconds = FixedStep::Seconds() * static_cast<float>(practice->eCSClock().Tick);
        analytics.SetPracticeMemory(
            {Platform::Mathf::TruncateToInt(seconds), score.Score, score.BallsIn, score.BallsOut});
    }
}

ECSPracticePointsTargetSequenceRoundChangeAnalyticsSystem::ECSPracticePointsTargetSequenceRoundChangeAnalyticsSystem(
    const PracticeWorld& world)
    : analytics(world.analytics),
      changes(Needs(world.contexts.gameState().GetGroup(GameStateMatcher::ECSPracticeRoundChange))),
      stats(world.contexts.gameState().GetGroup(GameStateMatcher::ECSPracticePointsRoundStats)) {}

void ECSPracticePointsTargetSequenceRoundChangeAnalyticsSystem::Execute() {
    for (const GameStateEntity* change : changes) {
        for (const GameStateEntity* round : stats) {
            analytics.TutorialPointsRoundChanged(change->eCSPracticeRoundChange().Round,
                                                 ToDrillCounts(round->eCSPracticePointsRoundStats()));
        }
    }
}

ECSPracticeAnalyticsCleanupSystem::ECSPracticeAnalyticsCleanupSystem(GameContext& game)
    : reported(
          Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPracticeValidEvent)
                                  .AnyOf(GameMatcher::ECSPracticeEnterEvent, GameMatcher::ECSPracticeEndEvent,
                                         GameMatcher::ECSPracticeExitEvent, GameMatcher::ECSPracticeHitBallEvent)))) {}

void ECSPracticeAnalyticsCleanupSystem::Execute() {
    for (GameEntity* event : reported) event->Destroy();
}

}  // namespace Gameplay

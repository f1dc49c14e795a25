#include "court/modes/practice/hints/NoStrokeStreakSystems.h"

#include "ecs/generated/components/practice.h"

namespace Gameplay {

namespace {

// If the player doesn't strike a ball that they could reach, a request for the next ball expires. Returns the requests
// that have expired for this reason in this tick.
const Ecs::Group<TimeoutEntity>& StrokeFailures(TimeoutContext& timeout) {
    return timeout.GetGroup(TimeoutMatcher::AllOf(
        TimeoutMatcher::ECSBallMachineRequest, TimeoutMatcher::ECSBallMachineStrokeFail, TimeoutMatcher::ECSExpired));
}

}  // namespace

ECSPracticeNoStrokeSystem::ECSPracticeNoStrokeSystem(GameContext& game, TimeoutContext& timeout)
    : failures(Needs(StrokeFailures(timeout))), receivers(game.GetGroup(GameMatcher::ECSReceiver)) {}

void ECSPracticeNoStrokeSystem::Execute() {
    for (GameEntity* player : receivers) player->RemoveECSReceiver();
}

ECSPracticeNoStrokeCountSystem::ECSPracticeNoStrokeCountSystem(GameContext& game, TimeoutContext& timeout)
    : failures(Needs(StrokeFailures(timeout))), streaks(game.GetGroup(GameMatcher::ECSPracticeNoStrokeStreak)) {}

void ECSPracticeNoStrokeCountSystem::Execute() {
    for (GameEntity* score : streaks)
        score->eCSPracticeNoStrokeStreak().Streak += static_cast<int32_t>(failures.Count());
}

ECSPracticeNoStrokeResetSystem::ECSPracticeNoStrokeResetSystem(GameContext& game, InputContext& input)
    : strokes(Needs(input.GetGroup(InputMatcher::ECSStrokeInput))),
      streaks(game.GetGroup(GameMatcher::ECSPracticeNoStrokeStreak)) {}

void ECSPracticeNoStrokeResetSystem::Execute() {
    for (GameEntity* score : streaks) score->eCSPracticeNoStrokeStreak().Streak = 0;
}

ECSPracticeTargetMissCountSystem::ECSPracticeTargetMissCountSystem(GameContext& game)
    : misses(Needs(game.GetGroup(GameMatcher::ECSTargetMissEvent))),
      streaks(game.GetGroup(GameMatcher::ECSPracticeTargetMissStreak)) {}

void ECSPracticeTargetMissCountSystem::Execute() {
    for (GameEntity* score : streaks)
        score->eCSPracticeTargetMissStreak().Streak += static_cast<int32_t>(misses.Count());
}

ECSPracticeTargetMissResetSystem::ECSPracticeTargetMissResetSystem(GameContext& game)
    : hits(Needs(game.GetGroup(GameMatcher::ECSTargetHitEvent))),
      streaks(game.GetGroup(GameMatcher::ECSPracticeTargetMissStreak)) {}

void ECSPracticeTargetMissResetSystem::Execute() {
    for (GameEntity* score : streaks) score->eCSPracticeTargetMissStreak().Streak = 0;
}

}  // namespace Gameplay

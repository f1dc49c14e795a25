#include "court/modes/practice/trial/StopwatchSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/practice.h"
#include "flight/FixedStep.h"

namespace Gameplay {

namespace {

const Ecs::Group<GameEntity>& Clocks(GameContext& game) {
    return game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSPracticeScore));
}
int64_t SecondsOf(const GameEntity& clock) {
    return static_cast<int64_t>(FixedStep::Seconds() * static_cast<float>(clock.eCSClock().Tick));
}

}  // namespace

ECSStopwatchInitializerSystem::ECSStopwatchInitializerSystem(GameContext& game, TimeoutContext& timeout)
    : clocks(Clocks(game)), stopwatches(Needs(timeout.GetGroup(TimeoutMatcher::ECSStopwatch))) {}

void ECSStopwatchInitializerSystem::Execute() {
    for (TimeoutEntity* entity : stopwatches) {
        ECSStopwatchComponent& stopwatch = entity->eCSStopwatch();
        if (stopwatch.Started || clocks.Empty()) continue;
        stopwatch.Started = true;
        for (const GameEntity* clock : clocks) stopwatch.StartedTimestamp = SecondsOf(*clock);
    }
}

ECSStopwatchUpdaterSystem::ECSStopwatchUpdaterSystem(GameContext& game, TimeoutContext& timeout)
    : clocks(Clocks(game)), stopwatches(Needs(timeout.GetGroup(TimeoutMatcher::ECSStopwatch))) {}

void ECSStopwatchUpdaterSystem::Execute() {
    for (TimeoutEntity* entity : stopwatches) {
        ECSStopwatchComponent& stopwatch = entity->eCSStopwatch();
        if (!stopwatch.Started || stopwatch.Stopped) continue;
        for (const GameEntity* clock : clocks) stopwatch.ElapsedTime = SecondsOf(*clock) - stopwatch.StartedTimestamp;
    }
}

}  // namespace Gameplay

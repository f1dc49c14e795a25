/*
 * Checks how fixed and frame timers count down, expire and destroy their entities, and how the
 * longest period without a running timer is recorded. Each test builds its own world and executes
 * only the systems under test, so one Execute stands for one step and a test that needs a clock
 * must advance it itself.
 */
#include <gtest/gtest.h>

#include <limits>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/rules/timers/ECSTimeoutHealthSystem.h"
#include "gameplay/rules/timers/FixedTimerSystems.h"
#include "gameplay/rules/timers/FrameTimerSystems.h"

using namespace Gameplay;

namespace {

TEST(FixedTimer, ExpiredFlagLastsOneStep) {
    Contexts world;
    ECSFixedTimerSystems timers(world);
    TimeoutEntity* timeout = world.timeout().CreateEntity();
    timeout->AddECSFixedTimer(2);
    timeout->setECSDestroyWhenExpired(true);
    GameStateEntity* gameState = world.gameState().CreateEntity();
    gameState->AddECSFixedTimer(0);
    // Collects entities that enter or leave the group of fixed timers. A change of the tick count
    // alone does neither.
    Ecs::Collector<TimeoutEntity> changes(world.timeout().GetGroup(TimeoutMatcher::ECSFixedTimer),
                                          Ecs::GroupEvent::AddedOrRemoved);

    timers.Execute();
    EXPECT_TRUE(gameState->isECSExpired()) << "a timer without ticks expires in the first step";
    EXPECT_FALSE(gameState->hasECSFixedTimer());
    EXPECT_FALSE(timeout->isECSExpired());
    EXPECT_TRUE(changes.Empty()) << "counting down doesn't notify observers";

    // A faulty server could send the lowest possible value. The timer must then expire immediately instead of
    // overflowing.
    gameState->AddECSFixedTimer(std::numeric_limits<int32_t>::min());
    timers.Execute();
    EXPECT_TRUE(timeout->isECSExpired());
    EXPECT_TRUE(gameState->isECSExpired()) << "the flag is cleared and set again in one step";
    // The collected change is the removal of the timer component from the timeout when it expired.
    EXPECT_FALSE(changes.Empty());

    // Destruction comes one step after expiry, which leaves other systems a step to react to the
    // flag. The game state wasn't marked for destruction, so it only loses the flag.
    timers.Execute();
    EXPECT_FALSE(timeout->IsAlive());
    EXPECT_TRUE(gameState->IsAlive());
    EXPECT_FALSE(gameState->isECSExpired());
}

TEST(FixedTimer, PausedTimerDoesNotCount) {
    Contexts world;
    ECSFixedTimerSystems timers(world);
    GameEntity* counting = world.game().CreateEntity();
    // With one tick left, this timer would expire in the single step below if the pause were
    // ignored. Likewise, the second entity would be destroyed.
    counting->AddECSFixedTimer(1);
    counting->setECSPaused(true);
    GameEntity* expired = world.game().CreateEntity();
    expired->setECSExpired(true);
    expired->setECSDestroyWhenExpired(true);
    expired->setECSPaused(true);
    timers.Execute();
    EXPECT_EQ(counting->eCSFixedTimer().Ticks, 1);
    EXPECT_TRUE(expired->IsAlive());
}

TEST(FrameTimer, FrameTimerCountsFrameTimes) {
    Contexts world;
    Platform::Time time;
    // Two steps of 0.25 use up the timer of 0.5 exactly, so it expires in the second step and its
    // entity is destroyed in the third.
    time.deltaTime = 0.25f;
    ECSTimerSystems timers(time, world);
    GameEntity* message = world.game().CreateEntity();
    message->AddECSTimer(0.5f);
    message->setECSDestroyWhenExpired(true);
    message->setECSPaused(true);  // has no effect, because only fixed timers can be paused
    timers.Execute();
    EXPECT_FALSE(message->isECSExpired());
    timers.Execute();
    EXPECT_TRUE(message->isECSExpired());
    timers.Execute();
    EXPECT_FALSE(message->IsAlive());
}

TEST(TimeoutHealth, LongestTimeWithoutTimersIsRecorded) {
    Contexts world;
    ECSTimeoutHealthSystem system(world.game(), world.gameState(), world.timeout());
    GameEntity* clock = world.game().CreateEntity();
    // The first step runs at tick 100, because run advances the clock before it executes the
    // system.
    clock->AddECSClock(99);
    clock->setECSGlobalClock(true);
    // Only timers in the GameState and Timeout contexts count as running. This one is in the Game context, so it must
    // be ignored.
    clock->AddECSFixedTimer(5);
    TimeoutEntity* entity = world.timeout().CreateEntity();
    entity->AddECSTimeoutsHealth({});
    TimeoutEntity* timeout = world.timeout().CreateEntity();
    const auto run = [&](int ticks) {
        for (; ticks > 0; --ticks) {
            ++clock->eCSClock().Tick;
            system.Execute();
        }
    };
    run(3);
    timeout->AddECSFixedTimer(9);
    run(1);
    // This is a reference to the live component, so the checks after the next run read the updated
    // values.
    const ECSTimeoutsHealthComponent& health = entity->eCSTimeoutsHealth();
    EXPECT_EQ(health.TicksUnhealthy, 0);
    timeout->RemoveECSFixedTimer();
    run(2);
    // Ticks 100 to 102 pass without a timer, which gives the maximum of 3. The timer at tick 103
    // resets the current count. Ticks 104 and 105 make a new period of 2, too short to replace the
    // maximum.
    EXPECT_EQ(health.TicksUnhealthy, 2);
    EXPECT_EQ(health.TicksUnhealthyGlobalTickBegin, 104);
    EXPECT_EQ(health.MaxTicksUnhealthy, 3);
    EXPECT_EQ(health.MaxUnhealthyGlobalTickBegin, 100);
}

}  // namespace

// Measures how fast a match world's components and groups are, and how long it takes to create, fill and reset a world.

#include <benchmark/benchmark.h>

#include "bench/AllocationCount.h"
#include "ecs/contexts/Contexts.h"
#include "ecs/generated/components/core.h"

using Gameplay::ECSTennisContexts;

namespace {

void AddAndRemoveComponent(benchmark::State& state) {
    ECSTennisContexts world(1);
    const auto& group = world.game().GetGroup(GameMatcher::ECSClock);
    GameEntity* entity = world.game().CreateEntity();
    for (auto _ : state) {
        entity->AddECSClock(1);
        entity->RemoveECSClock();
    }
    benchmark::DoNotOptimize(group.Count());
}
BENCHMARK(AddAndRemoveComponent);

void ReplaceComponent(benchmark::State& state) {
    ECSTennisContexts world(1);
    GameEntity* entity = world.game().CreateEntity();
    entity->AddECSBall({.Id = 1});
    for (auto _ : state) entity->ReplaceECSBall({.Id = 1, .ParametricTime = 2, .RadiusInFlight = 3});
}
BENCHMARK(ReplaceComponent);

void WalkGroup(benchmark::State& state) {
    ECSTennisContexts world(1);
    const auto& group = world.game().GetGroup(GameMatcher::ECSClock);
    for (int i = 0; i < 50; ++i) world.game().CreateEntity()->AddECSClock(i);
    for (auto _ : state) {
        int sum = 0;
        for (GameEntity* entity : group) sum += entity->eCSClock().Tick;
        benchmark::DoNotOptimize(sum);
    }
}
BENCHMARK(WalkGroup);

void MakeWorld(benchmark::State& state) {
    for (auto _ : state) {
        ECSTennisContexts world(1, 2);
        benchmark::DoNotOptimize(world);
    }
}
BENCHMARK(MakeWorld);

// Creates 50 entities, about as many as there are in a match.
void Fill(ECSTennisContexts& world) {
    world.game().SetECSTimeScale(1);
    for (int i = 0; i < 30; ++i) {
        GameEntity* entity = world.game().CreateEntity();
        entity->AddECSClock(i);
        entity->AddECSPosition({0, 0, 0});
        entity->AddECSPlayer({.Id = i % 2});
        entity->setECSClockable(true);
    }
    for (int i = 0; i < 20; ++i) world.timeout().CreateEntity()->AddECSFixedTimer(i);
}

void ResetAndRefillWorld(benchmark::State& state) {
    ECSTennisContexts world(1);
    world.Reset();
    Fill(world);
    const long before = AllocationCount();
    for (auto _ : state) {
        world.Reset();
        Fill(world);
    }
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(AllocationCount() - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(ResetAndRefillWorld);

}  // namespace

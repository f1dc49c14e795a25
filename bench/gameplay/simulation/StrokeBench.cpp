// Measures how long it takes to compute a stroke, from the player's swipe to the velocity of the ball. Clients and
// match servers do this in every step while a player is aiming. It takes about 2 µs and allocates no memory.

#include <benchmark/benchmark.h>

#include "bench/AllocationCount.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/simulation/aim/ECSComputeStrokeSystems.h"
#include "gameplay/simulation/aim/SwipeTarget.h"
#include "gameplay/simulation/tuning/GameplayParametersManager.h"
#include "tests/gameplay/simulation/ScriptedMatch.h"

using namespace Gameplay;

namespace {

void SwipeToVelocity(benchmark::State& state) {
    ScriptedMatch match;
    const auto assets = GameplayParametersManager().CreateMatchAssets();
    match.world.game().CreateEntity()->AddECSSeed(7);
    GameEntity& player = *match.receiver;
    player.AddECSStrokeContact({.StrokeTick = 120, .StrokePoint = {0, 1, 11}, .StrokeType = StrokeType::Forehand});
    player.AddECSPowerDump({.AbsoluteWhole = true});
    player.AddECSRandomPolarInputType({});
    player.setECSGaussianDistribution(true);
    const CourtSwipe swipe = SwipeTowards({2, 0, -9}, player.eCSStrokeContact().StrokePoint, false);
    ECSComputeStrokeSystems systems(assets->Config, match.world);
    systems.Execute();
    const long before = AllocationCount();
    for (auto _ : state) {
        player.ReplaceECSStrokeInfo({.AimDirection = swipe.direction, .SwipeLength = swipe.length, .SwipeSpeed = 0.2f});
        systems.Execute();
        benchmark::DoNotOptimize(player.eCSStrokeInfo().StrokeVelocity);
    }
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(AllocationCount() - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(SwipeToVelocity);

}  // namespace

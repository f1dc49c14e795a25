// Measures how long it takes to compute the flight of a ball, to get the ball's position at a given time, and to plan a
// stroke.

#include <benchmark/benchmark.h>

#include "flight/NewTennisBallTrajectory.h"
#include "flight/TrajectoryPlanner.h"

using namespace Gameplay;

namespace {

const TrajectoryMath::WorldConstants Air{1.0f, -9.8f, {0, -22, 0}};
const Vector3 Baseline{1, 1, -11.8f};
const Vector3 Target{-3, 0, 9};

NewTennisBallTrajectory Fly(Vector3 target, float timeToLand) {
    return {0.914f,
            Baseline,
            TrajectoryMath::GetWorldSpaceInitialVelocity(Air, Baseline, target, timeToLand),
            {0.7f, 0.6f, 0.7f},
            {0.033f, 1.0f},
            {0.2f, 0.5f},
            Air,
            {-5.03f, 0, 10.06f, 1.07f}};
}

void BuildRallyShot(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(Fly(Target, 1.2f));
}
BENCHMARK(BuildRallyShot);

void BuildShotIntoNet(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(Fly({0, 0.3f, 0}, 0.5f));
}
BENCHMARK(BuildShotIntoNet);

// Computes the ball's position at three different times: before the first bounce, after the second one, and when the
// ball hardly moves any more. The argument is the time in tenths of a second.
void PositionAtTime(benchmark::State& state) {
    const NewTennisBallTrajectory flight = Fly(Target, 1.2f);
    float time = static_cast<float>(state.range(0)) / 10.0f;
    for (auto _ : state) {
        benchmark::DoNotOptimize(time);
        benchmark::DoNotOptimize(flight.PositionAtTime(time));
    }
}
BENCHMARK(PositionAtTime)->Arg(6)->Arg(25)->Arg(40);

void PlanFastestShotOverNet(benchmark::State& state) {
    const TrajectoryPlanner planner(Air);
    for (auto _ : state) {
        benchmark::DoNotOptimize(planner.CalculateMinTimeToLandToReachTarget(Air, {Baseline, Target, 40}, 0.914f));
    }
}
BENCHMARK(PlanFastestShotOverNet);

void PlanTimeToLandForSpeed(benchmark::State& state) {
    const TrajectoryPlanner planner(Air);
    for (auto _ : state) {
        benchmark::DoNotOptimize(planner.CalculateTimeToLandToReachTarget({Baseline, Target, 40}, false));
    }
}
BENCHMARK(PlanTimeToLandForSpeed);

}  // namespace

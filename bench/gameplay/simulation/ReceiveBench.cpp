// Measures how long the simulation takes to decide where a player will meet the ball. The cases are named after the
// situation: the player can reach the ball easily, only on the run, or not at all.

#include <benchmark/benchmark.h>

#include "bench/AllocationCount.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/receive/ReceiveStrategy.h"
#include "tests/gameplay/simulation/FlightFixture.h"
#include "tests/gameplay/simulation/ScriptedMatch.h"

using namespace Gameplay;

namespace {

void Decide(benchmark::State& state, Platform::Vector3 target, float timeToLand, bool ignoreNet) {
    ScriptedMatch match;
    ReceiveStrategyWrapper lookAhead;
    lookAhead.Contexts = std::make_unique<ECSTennisContexts>(1.0f);
    lookAhead.Systems = std::make_unique<ECSSimulationSystems>(match.config, *lookAhead.Contexts, lookAhead);
    const ConstantMaxReachWrapper reach;
    ReceiveStrategy strategy(reach, lookAhead);

    GameEntity& player = *match.server;
    player.RemoveECSServer();
    match.receiver->setECSServiceReceiver(false);
    match.Step();  // creates the areas in which players can walk during a rally
    player.eCSPosition().Position = {0, 0, -12};
    player.AddECSResponseTime({.InitialDuration = 0.2f, .TimeLeft = 0.2f});
    GameEntity& ball = *match.ball;
    ball.ReplaceECSFlightState({}, {}, {}, {}, 0, 0, {}, {}, {}, {});
    ball.eCSFlightState() = Drive({0, 1.5f, 9}, target, timeToLand);
    const GameStateEntity& walkArea = *match.world.gameState().GetEntitiesWithECSWalkArea(1).SingleEntity();
    const GameStateEntity& rules = *match.world.gameState().GetGroup(GameStateMatcher::ECSRules).GetSingleEntity();

    strategy.GetFreezeDataWithoutLet(player, ball, walkArea, rules);
    const long before = AllocationCount();
    for (auto _ : state) {
        benchmark::DoNotOptimize(ignoreNet ? strategy.GetFreezeDataIgnoringNet(player, ball, walkArea, rules)
                                           : strategy.GetFreezeDataWithoutLet(player, ball, walkArea, rules));
    }
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(AllocationCount() - before), benchmark::Counter::kAvgIterations);
    state.counters["candidates"] = static_cast<double>(strategy.Candidates().GetScoreData().size());
}
BENCHMARK_CAPTURE(Decide, InReach, Platform::Vector3(2, 0, -8), 0.9f, false);
BENCHMARK_CAPTURE(Decide, OnTheRun, Platform::Vector3(4, 0, -11), 0.7f, false);
BENCHMARK_CAPTURE(Decide, Lost, Platform::Vector3(4, 0, -8), 0.5f, false);
BENCHMARK_CAPTURE(Decide, WithoutNet, Platform::Vector3(2, 0, -8), 0.9f, true);

}  // namespace

// Measures how fast a match server simulates matches between bots, and whether these matches look like good tennis.

#include <benchmark/benchmark.h>

#include <algorithm>

#include "bench/TickAllocations.h"
#include "bench/Times.h"
#include "tests/gameplay/Rally.h"
#include "tests/server/BotMatch.h"

using namespace Gameplay;
using Server::BotMatch;

namespace {

// Counts the points, faults, lets and strokes of all matches.
struct Statistics {
    int points = 0, faults = 0, lets = 0, steps = 0;
    int wonByA = 0, matches = 0;
    std::ptrdiff_t strokes = 0;

    void Watch(BotMatch& match) {
        Contexts& world = match.world->Contexts();
        const auto& state = world.gameState().GetGroup(GameStateMatcher::ECSGameState);
        bool inPoint = false, inFault = false, inLet = false;
        while (!match.session.end && steps < 10'000'000) {
            match.Step();
            ++steps;
            GameStateEntity* now = state.GetSingleEntity();
            const auto rises = [](bool& was, bool is) { return std::exchange(was, is) < is; };
            points += rises(inPoint, now->hasECSPoint());
            faults += rises(inFault, now->isECSFault());
            lets += rises(inLet, now->isECSLet());
        }
        strokes += std::ranges::count(match.session.end->inputs, InputMessageType::StrokeInput, &ReplayInput::type);
        ++matches;
        const auto& scores = match.session.end->scores;
        wonByA += scores.at(Team::A) > scores.at(Team::B);
    }
};

void BotRallies(benchmark::State& state) {
    Statistics all;
    const auto skillA = static_cast<BotSkillLevel>(state.range(0));
    const auto skillB = static_cast<BotSkillLevel>(state.range(1));
    int32_t seed = 1;
    for (auto _ : state) {
        BotMatch match(seed++ * 7919, {skillA}, {skillB});
        all.Watch(match);
    }
    state.counters["strokesPerPoint"] = static_cast<double>(all.strokes) / all.points;
    state.counters["faultsPerPoint"] = static_cast<double>(all.faults) / all.points;
    state.counters["letsPerPoint"] = static_cast<double>(all.lets) / all.points;
    state.counters["secondsPerPoint"] = all.steps * 0.05 / all.points;
    state.counters["wonByA"] = static_cast<double>(all.wonByA) / all.matches;
    state.counters["ticks/s"] = benchmark::Counter(all.steps, benchmark::Counter::kIsRate);
}
BENCHMARK(BotRallies)
    ->ArgNames({"skillA", "skillB"})
    ->Iterations(Bench::Times(100))
    ->Unit(benchmark::kMillisecond)
    ->Args({1, 1})
    ->Args({2, 2})
    ->Args({3, 3})
    ->Args({4, 4})
    ->Args({4, 1})
    ->Args({3, 2});

// Measures the steps of a running match: how long the longest one takes, and how often a step allocates memory.
void MatchTicks(benchmark::State& state) {
    BotMatch match(7);
    const auto& rally = match.world->Contexts().gameState().GetGroup(RallyMatcher);
    for (int i = 0; i < 400; ++i) match.Step();
    double longest = 0;
    Bench::TickAllocations allocations;
    for (auto _ : state) {
        if (match.session.end) break;
        allocations.Begin(!rally.Empty());
        const auto begin = std::chrono::steady_clock::now();
        match.Step();
        longest = std::max(longest, std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count());
        allocations.End(!rally.Empty());
    }
    state.counters["longest_us"] = longest * 1e6;
    allocations.Report(state);
}
BENCHMARK(MatchTicks)->Iterations(Bench::Times(1500));

}  // namespace

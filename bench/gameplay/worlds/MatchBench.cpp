// Measures the steps of a match on the match server: how many steps one core simulates per second, how long the longest
// one takes, and how often a step allocates memory.
//
// During a rally, memory should only be allocated by events that happen for the first time in a match. Other steps
// allocate more. The first points of a match fill the object pools, each toss reserves memory for recording the rally,
// and the commentary and the final report need memory, too.

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <memory>

#include "bench/TickAllocations.h"
#include "bench/Times.h"
#include "tests/gameplay/worlds/ServerMatch.h"

namespace {

void ServerMatch(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    std::unique_ptr<Gameplay::ServerMatch> match;
    int seed = 0;
    double longest = 0;
    Bench::TickAllocations allocations;
    for (auto _ : state) {
        if (!match || match->IsOver()) match = std::make_unique<Gameplay::ServerMatch>(7, ++seed);
        match->SendInputs();
        allocations.Begin(match->IsInSteadyRally());
        const auto begin = Clock::now();
        match->Simulate();
        const double seconds = std::chrono::duration<double>(Clock::now() - begin).count();
        allocations.End(match->IsInSteadyRally());
        longest = std::max(longest, seconds);
        state.SetIterationTime(seconds);
    }
    state.SetItemsProcessed(state.iterations());
    state.counters["longest_ms"] = longest * 1000;
    allocations.Report(state);
}
BENCHMARK(ServerMatch)->UseManualTime()->Iterations(Bench::Times(100000));

}  // namespace

// Measures the steps of a match on its server: how many one core simulates per second, how long the longest one takes,
// and how often they allocate memory.
//
// In steady rallies, only events that happen for the first time in a match should allocate. Other steps allocate more:
// the first points fill the pools, each toss reserves memory for the record of its rally, and the commentary and the
// report at the end of the match need memory, too.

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

// What a match costs its server: steps a second on one core, the longest of them, and what they allocate: in
// steady rallies, where only what happens for the first time in the match should, and apart from them. That is the
// first points, which fill the pools, the room that each toss makes for the record of its rally, the commentary, and
// the report of the match's end.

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

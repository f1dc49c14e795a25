// What a match costs its server: steps a second on one core, the longest of them, and what they allocate.
// That is the record of the inputs, and here also what the session of the tests keeps.

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <memory>

#include "bench/AllocationCount.h"
#include "tests/gameplay/worlds/ServerMatch.h"

namespace {

void ServerMatch(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    std::unique_ptr<Gameplay::ServerMatch> match;
    int seed = 0;
    double longest = 0;
    long allocated = 0;
    for (auto _ : state) {
        if (!match || match->IsOver()) match = std::make_unique<Gameplay::ServerMatch>(7, ++seed);
        match->SendInputs();
        const long before = AllocationCount();
        const auto begin = Clock::now();
        match->Simulate();
        const double seconds = std::chrono::duration<double>(Clock::now() - begin).count();
        allocated += AllocationCount() - before;
        longest = std::max(longest, seconds);
        state.SetIterationTime(seconds);
    }
    state.SetItemsProcessed(state.iterations());
    state.counters["longest_ms"] = longest * 1000;
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(allocated), benchmark::Counter::kAvgIterations);
}
BENCHMARK(ServerMatch)->UseManualTime()->Iterations(100000);

}  // namespace

// What a match costs its server: steps a second on one core, the longest of them, and what they allocate.
// That is the record of the inputs, and here also what the session of the tests keeps.

#include <benchmark/benchmark.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cstdlib>
#include <memory>
#include <new>

#include "tests/gameplay/worlds/ServerMatch.h"

static std::atomic<long> allocations = 0;

// The compiler takes malloc and free for a mismatch once it has looked into both operators.
#pragma GCC diagnostic ignored "-Wmismatched-new-delete"

void* operator new(size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept {
    std::free(memory);
}
void operator delete(void* memory, size_t) noexcept {
    std::free(memory);
}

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
        const long before = allocations;
        const auto begin = Clock::now();
        match->Simulate();
        const double seconds = std::chrono::duration<double>(Clock::now() - begin).count();
        allocated += allocations - before;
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

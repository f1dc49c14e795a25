#pragma once

#include <benchmark/benchmark.h>

#include "bench/AllocationCount.h"

namespace Bench {

// Counts how many memory allocations a match makes per tick. Reports one average for the ticks during rallies and one
// for all other ticks.
class TickAllocations {
public:
    void Begin(bool inRally) {
        beganInRally = inRally;
        before = AllocationCount();
    }
    void End(bool inRally) {
        const long allocated = AllocationCount() - before;
        Part& part = beganInRally && inRally ? rally : other;
        ++part.ticks;
        part.allocations += allocated;
    }
    void Report(benchmark::State& state) const {
        state.counters["rally_allocations"] = rally.Average();
        state.counters["other_allocations"] = other.Average();
    }

private:
    struct Part {
        double ticks = 0, allocations = 0;
        double Average() const { return ticks > 0 ? allocations / ticks : 0; }
    };
    Part rally, other;
    bool beganInRally = false;
    long before = 0;
};

}  // namespace Bench

#include <gtest/gtest.h>

#include "tests/gameplay/worlds/ServerMatch.h"

// This test uses AddressSanitizer to count memory allocations. Declare the function for it here, because not every
// compiler has a header with it.
#ifdef __SANITIZE_ADDRESS__
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*allocated)(const volatile void*, size_t),
                                                         void (*freed)(const volatile void*));

using namespace Gameplay;

namespace {

long allocations = 0;

TEST(Allocation, RallyRarelyAllocatesMemory) {
    static const int installed = __sanitizer_install_malloc_and_free_hooks(
        [](const volatile void*, size_t) { ++allocations; }, [](const volatile void*) {});
    ASSERT_TRUE(installed);

    int ticks = 0, allocating = 0;
    ServerMatch match(7);
    for (int step = 0; step < 40000 && !match.IsOver(); ++step) {
        const bool wasSteady = match.IsInSteadyRally();
        match.SendInputs();
        const long before = allocations;
        match.Simulate();
        if (!wasSteady || !match.IsInSteadyRally()) continue;
        ++ticks;
        allocating += allocations > before;
    }
    EXPECT_GT(ticks, 500);
    EXPECT_LT(allocating, ticks / 50) << "only events that happen for the first time may allocate memory";
}

}  // namespace

#endif

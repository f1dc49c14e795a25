#pragma once

namespace Bench {

// Returns the number of iterations for a benchmark. With the address sanitizer, returns 1, because such a run only
// checks that the benchmark still works.
constexpr int Times([[maybe_unused]] int count) {
#ifdef __SANITIZE_ADDRESS__
    return 1;
#else
    return count;
#endif
}

}  // namespace Bench

#pragma once

namespace Bench {

// Returns the number of iterations for a benchmark. With the address sanitizer, that is always 1, because it only
// matters that the benchmark still works.
constexpr int Times([[maybe_unused]] int count) {
#ifdef __SANITIZE_ADDRESS__
    return 1;
#else
    return count;
#endif
}

}  // namespace Bench

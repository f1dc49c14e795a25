#pragma once

namespace Bench {

// The number of iterations of a benchmark. With the address sanitizer, each benchmark runs only once, to check that it
// still works.
constexpr int Times([[maybe_unused]] int count) {
#ifdef __SANITIZE_ADDRESS__
    return 1;
#else
    return count;
#endif
}

}  // namespace Bench

#pragma once

namespace Bench {

// So often where something is measured. With sanitizers a benchmark only has to work, and runs once.
constexpr int Times([[maybe_unused]] int count) {
#ifdef __SANITIZE_ADDRESS__
    return 1;
#else
    return count;
#endif
}

}  // namespace Bench

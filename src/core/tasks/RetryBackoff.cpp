#include "core/tasks/RetryBackoff.h"

#include <algorithm>
#include <cmath>

#include "platform/math/Mathf.h"

namespace Utils {

int32_t CalculateRetryBackoffInMs(std::mt19937& random, int retry, int32_t delay, int32_t maxDelay) {
    // Double the delay at most 31 times. This is enough to exceed any maxDelay, and can't overflow.
    const int64_t doubled = static_cast<int64_t>(delay) << std::clamp(retry - 1, 0, 31);
    const auto half = static_cast<int32_t>(std::min<int64_t>(doubled, maxDelay) / 2);
    const double part = std::uniform_real_distribution<double>(0.0, 1.0)(random);
    return static_cast<int32_t>(std::ceil(part * half)) + half;
}

float CalculateRetryBackoff(std::mt19937& random, int retry, float delay, float maxDelay) {
    using Platform::Mathf::RoundToInt;
    const int32_t wait =
        CalculateRetryBackoffInMs(random, retry, RoundToInt(delay * 1000.0f), RoundToInt(maxDelay * 1000.0f));
    return static_cast<float>(wait) / 1000.0f;
}

}  // namespace Utils

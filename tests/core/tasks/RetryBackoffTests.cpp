#include "core/tasks/RetryBackoff.h"

#include <gtest/gtest.h>

#include <limits>

namespace {

TEST(RetryBackoff, DoublesUpToTheMaximumDelay) {
    struct Case {
        int retry;
        int32_t delay, maxDelay, least, most;
    };
    const Case cases[] = {{1, 1000, 5000, 500, 1000},
                          {2, 1000, 5000, 1000, 2000},
                          {3, 1000, 5000, 2000, 4000},
                          {4, 1000, 5000, 2500, 5000},
                          {23, 1000, 5000, 2500, 5000},
                          {40, 1000, 5000, 2500, 5000},
                          {std::numeric_limits<int>::max(), 1000, 5000, 2500, 5000},
                          {9, 1000, 5, 2, 4}};
    std::mt19937 random(1);
    for (const Case& c : cases) {
        int32_t least = std::numeric_limits<int32_t>::max(), most = 0;
        for (int i = 0; i < 1000; ++i) {
            const int32_t wait = Utils::CalculateRetryBackoffInMs(random, c.retry, c.delay, c.maxDelay);
            least = std::min(least, wait);
            most = std::max(most, wait);
        }
        EXPECT_GE(least, c.least) << c.retry;
        EXPECT_LE(most, c.most) << c.retry;
        EXPECT_GT(most - least, (c.most - c.least) * 9 / 10 - 1) << c.retry;
    }
    EXPECT_LE(Utils::CalculateRetryBackoff(random, 1, 0.0025f, 2), 0.002f) << "halves are rounded to the even number";
}

}  // namespace

/*
 * Checks with a clock moved by hand that a finished measurement adds one sample, while stopping
 * twice adds no second one.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "gameplay/simulation/receive/ReceivePositionWaitTimerUtil.h"

using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::IsEmpty;
using Utils::ReceivePositionWaitTimerUtil;

TEST(ReceivePositionWaitTimer, OneWaitIsRecordedPerAnsweredStroke) {
    ReceivePositionWaitTimerUtil::Clock::time_point now{1h};
    ReceivePositionWaitTimerUtil timer([&] { return now; });
    EXPECT_FALSE(timer.HasStarted());

    timer.StartTimer();
    now += 400ms;
    timer.StartTimer();  // restarts the running measurement
    // 1250.9 ms is recorded as 1250: the fraction is cut off, not rounded. The 400 ms before the
    // restart don't count.
    now += 1250900us;
    EXPECT_TRUE(timer.HasStarted());
    timer.StopTimer();
    EXPECT_FALSE(timer.HasStarted());
    timer.StopTimer();
    EXPECT_THAT(timer.Samples(), ElementsAre(1250));

    timer.StartTimer();
    timer.Clear();
    EXPECT_FALSE(timer.HasStarted());
    EXPECT_THAT(timer.Samples(), IsEmpty());
}

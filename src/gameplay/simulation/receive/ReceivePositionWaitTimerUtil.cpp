/*
 * Keeps at most one running measurement, whose start time also serves as the running flag.
 */
#include "gameplay/simulation/receive/ReceivePositionWaitTimerUtil.h"

#include <utility>

namespace Utils {

ReceivePositionWaitTimerUtil::ReceivePositionWaitTimerUtil(std::function<Clock::time_point()> now)
    : now(std::move(now)) {}

void ReceivePositionWaitTimerUtil::StopTimer() {
    // A second stop in a row adds no sample.
    if (!lastStroke) return;
    const auto wait = std::chrono::duration_cast<std::chrono::milliseconds>(now() - *lastStroke);
    samples.push_back(static_cast<int32_t>(wait.count()));
    lastStroke.reset();
}

// Also drops a running measurement, so its time is never stored.
void ReceivePositionWaitTimerUtil::Clear() {
    samples.clear();
    lastStroke.reset();
}

}  // namespace Utils

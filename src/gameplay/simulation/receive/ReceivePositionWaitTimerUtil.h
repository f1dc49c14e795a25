#pragma once

#include <chrono>
#include <functional>
#include <optional>

#include "gameplay/simulation/receive/IReceivePositionWaitTimerUtil.h"

namespace Utils {

class ReceivePositionWaitTimerUtil final : public IReceivePositionWaitTimerUtil {
public:
    // A monotonic clock, so that changes to the phone's time don't distort the measurement.
    using Clock = std::chrono::steady_clock;

    explicit ReceivePositionWaitTimerUtil(std::function<Clock::time_point()> now = Clock::now);

    std::vector<int32_t> Samples() const override { return samples; }
    void StartTimer() override { lastStroke = now(); }
    void StopTimer() override;
    void Clear() override;
    bool HasStarted() const override { return lastStroke.has_value(); }

private:
    std::function<Clock::time_point()> now;
    std::optional<Clock::time_point> lastStroke;
    std::vector<int32_t> samples;
};

}  // namespace Utils

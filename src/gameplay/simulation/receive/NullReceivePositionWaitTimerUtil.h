#pragma once

#include "gameplay/simulation/receive/IReceivePositionWaitTimerUtil.h"

namespace Utils {

// A timer that measures nothing, for matches that don't need the measured times.
class NullReceivePositionWaitTimerUtil final : public IReceivePositionWaitTimerUtil {
public:
    std::vector<int32_t> Samples() const override { return {}; }
    void StartTimer() override {}
    void StopTimer() override {}
    void Clear() override {}
    bool HasStarted() const override { return false; }
};

}  // namespace Utils

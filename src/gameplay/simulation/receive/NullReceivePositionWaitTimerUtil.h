#pragma once

#include "gameplay/simulation/receive/IReceivePositionWaitTimerUtil.h"

namespace Utils {

// Measures nothing. Used by matches that don't need these times.
class NullReceivePositionWaitTimerUtil final : public IReceivePositionWaitTimerUtil {
public:
    std::vector<int32_t> Samples() const override { return {}; }
    void StartTimer() override {}
    void StopTimer() override {}
    void Clear() override {}
    bool HasStarted() const override { return false; }
};

}  // namespace Utils

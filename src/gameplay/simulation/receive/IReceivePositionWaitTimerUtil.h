#pragma once

#include <cstdint>
#include <vector>

namespace Utils {

// Measures the time from the local player's stroke until the server reports that the opponent is receiving the ball.
class IReceivePositionWaitTimerUtil {
public:
    virtual ~IReceivePositionWaitTimerUtil() = default;
    // Returns all times that have been measured since the last call of Clear(), in milliseconds.
    virtual std::vector<int32_t> Samples() const = 0;
    // Starts a measurement, or restarts the running one.
    virtual void StartTimer() = 0;
    // Ends the running measurement and stores the measured time.
    virtual void StopTimer() = 0;
    virtual void Clear() = 0;
    virtual bool HasStarted() const = 0;
};

}  // namespace Utils

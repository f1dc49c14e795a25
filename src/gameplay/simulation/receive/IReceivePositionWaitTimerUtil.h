#pragma once

#include <cstdint>
#include <vector>

namespace Utils {

// Measures how long after the local player's stroke the server shows the opponent as receiver.
class IReceivePositionWaitTimerUtil {
public:
    virtual ~IReceivePositionWaitTimerUtil() = default;
    // The waits since the last Clear, in milliseconds.
    virtual std::vector<int32_t> Samples() const = 0;
    // Begins a wait, also when one is running.
    virtual void StartTimer() = 0;
    // Ends the running wait.
    virtual void StopTimer() = 0;
    virtual void Clear() = 0;
    virtual bool HasStarted() const = 0;
};

}  // namespace Utils

#pragma once

#include "core/logging/Logger.h"
#include "platform/loop/Time.h"

namespace Marrowvale {

// For what others can bring about as often as they like, and thereby make a server write more than it can: only the
// first lines of a second are written, and then how many more there were.
class LimitedLog {
public:
    // The clock must outlive it.
    explicit LimitedLog(const Platform::Time& time, LoggerInstance log = {}) : time(time), log(std::move(log)) {}

    template <class... Args>
    void LogWarning(const Args&... args) {
        if (MayWrite()) log.LogWarning(args...);
    }
    template <class... Args>
    void LogError(const Args&... args) {
        if (MayWrite()) log.LogError(args...);
    }

private:
    static constexpr int LinesASecond = 20;

    bool MayWrite();

    const Platform::Time& time;
    LoggerInstance log;
    double begin = 0.0;  // of the second that counts
    int lines = 0;
};

}  // namespace Marrowvale

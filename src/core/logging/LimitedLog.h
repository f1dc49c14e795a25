#pragma once

#include "core/logging/Logger.h"
#include "platform/loop/Time.h"

namespace Marrowvale {

// A log for events that others can cause as often as they like, and so could flood a server's log. It writes at most 20
// lines per second, and then how many more were left out.
class LimitedLog {
public:
    // The clock must outlive this log.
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
    double begin = 0.0;  // start of the current second
    int lines = 0;
};

}  // namespace Marrowvale

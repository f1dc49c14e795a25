#pragma once

#include "core/logging/Logger.h"
#include "platform/loop/Time.h"

namespace Marrowvale {

// A log for events that clients can cause at will, for example by sending invalid data to a server. Writes at most 20
// lines per second, so that such events can't flood the log. Then writes how many lines were left out.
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
    double begin = 0.0;  // when the current second started
    int lines = 0;
};

}  // namespace Marrowvale

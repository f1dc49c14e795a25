#pragma once

#include "core/logging/Logger.h"

namespace Cluster {

// The log of the cluster code. It has its own minimum level, independent of the logger's.
class ClusterLog {
public:
    explicit ClusterLog(LogLevel minimum) : minimum(minimum) {}

    template <class... Args>
    void Log(LogLevel level, const Args&... args) const {
        if (level >= minimum) LoggerInstance().Log(level, args...);
    }

private:
    LogLevel minimum;
};

}  // namespace Cluster

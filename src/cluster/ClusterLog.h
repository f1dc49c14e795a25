#pragma once

#include "core/logging/Logger.h"

namespace Cluster {

// What the cluster says of itself, which has a least level of its own.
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

/*
 * Reports both gauges before each wait of 10 unscaled seconds. The loop has no exit, so the
 * coroutine must be stopped from outside.
 */
#include "server/metrics/ServerStatusLogger.h"

namespace Server {

Platform::Task<> ServerStatusLogger::Report() {
    constexpr double Interval = 10.0;
    while (true) {
        metrics.ReportGauge("tarnix_connected_clients", tags, static_cast<double>(server.ConnectionsCount()));
        metrics.ReportGauge("running_matches", tags, static_cast<double>(router.GetRunningCount()));
        co_await engine.UnscaledSeconds(Interval);
    }
}

}  // namespace Server

/*
 * Connects the monitors to the analytics. Each function wraps one analytics call in a result
 * handler and gives it to a new monitor, which calls it on Complete if it has enough data. The
 * handlers convert results into the plain numbers and text that the analytics calls take, so the
 * monitors themselves don't depend on analytics.
 */
#include "modules/monitoring/MonitorManager.h"

namespace Monitoring {

using Platform::CoroutineUtil;

namespace {

// Formats a histogram as text. For example, "16:58,17:2" means that 58 frames took 16 ms and two took 17 ms.
std::string Describe(const HistogramMonitor::Histogram& histogram) {
    std::string text;
    // The map is sorted, so the durations appear in ascending order. An empty histogram gives an
    // empty text.
    for (const auto& [start, count] : histogram.Bucket) {
        text += (text.empty() ? "" : ",") + std::to_string(start) + ":" + std::to_string(count);
    }
    return text;
}

}  // namespace

std::unique_ptr<IGameMonitor> MonitorManager::CreatePerformanceMonitor(Platform::Engine& engine,
                                                                       CoroutineUtil& coroutines,
                                                                       Analytics::IAppAnalytics& analytics) {
    // The handler is copied into the monitor and outlives this call, but it holds only a reference
    // to `analytics`. The source is dropped here, so frame rates are reported without the name of
    // the match type.
    const auto report = [&analytics](const std::string&, const std::vector<float>& samples) {
        analytics.GameplayFramerate(samples);
    };
    // Completing this monitor can send two separate reports, first the frame rates and then the
    // histogram.
    return std::make_unique<PerformanceMonitor>(std::make_unique<GameplayFramerateMonitor>(engine, coroutines, report),
                                                CreateHistogramMonitor(engine, coroutines, analytics));
}

std::unique_ptr<IGameMonitor> MonitorManager::CreateHistogramMonitor(Platform::Engine& engine,
                                                                     CoroutineUtil& coroutines,
                                                                     Analytics::IAppAnalytics& analytics) {
    const auto report = [&analytics](const std::string& source, const HistogramMonitor::Histogram& histogram) {
        analytics.FramerateHistogram(source, {static_cast<float>(histogram.Min), static_cast<float>(histogram.Max),
                                              static_cast<float>(histogram.BucketSize), Describe(histogram)});
    };
    return std::make_unique<HistogramMonitor>(engine, coroutines, report);
}

std::unique_ptr<IGameMonitor> MonitorManager::CreateOpenViewDurationMonitor(Analytics::IAppAnalytics& analytics) {
    return std::make_unique<OpenViewDurationMonitor>(
        [&analytics](const std::string& source, const OpenViewDurationMonitor::Seconds& duration) {
            // Seconds is a float duration, so count() gives fractions such as 0.25 rather than
            // whole seconds.
            analytics.OpenViewDuration(source, duration.count());
        });
}

}  // namespace Monitoring

#pragma once

#include "metagame/analytics/IAppAnalytics.h"
#include "modules/monitoring/GameMonitors.h"

// Creates monitors that report their results to the analytics. The arguments must outlive these monitors.
namespace Monitoring::MonitorManager {

std::unique_ptr<IGameMonitor> CreatePerformanceMonitor(Platform::Engine& engine, Platform::CoroutineUtil& coroutines,
                                                       Analytics::IAppAnalytics& analytics);
std::unique_ptr<IGameMonitor> CreateHistogramMonitor(Platform::Engine& engine, Platform::CoroutineUtil& coroutines,
                                                     Analytics::IAppAnalytics& analytics);
std::unique_ptr<IGameMonitor> CreateOpenViewDurationMonitor(Analytics::IAppAnalytics& analytics);

}  // namespace Monitoring::MonitorManager

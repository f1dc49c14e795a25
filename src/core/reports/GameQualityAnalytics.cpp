#include "core/reports/GameQualityAnalytics.h"

#include "core/reports/AnalyticsManager.h"

namespace Marrowvale {

void GameQualityAnalytics::StopTimer(const std::string& timerId, bool sendAnalytics) {
    const auto timer = stopWatches.extract(timerId);
    if (!timer || !sendAnalytics) return;
    const auto elapsed = std::chrono::steady_clock::now() - timer.mapped();
    if (auto* manager = AnalyticsManager::Instance(GetEngine())) {
        manager->LogEvent(timerId,
                          {{"elapsedTime", std::chrono::duration_cast<std::chrono::milliseconds>(elapsed).count()}});
    }
}

}  // namespace Marrowvale

namespace Analytics {

void SendProfilingEvent(Platform::Engine& engine, const std::string& name, float duration) {
    if (auto* manager = Marrowvale::AnalyticsManager::Instance(engine)) {
        manager->LogEvent("Profiling", {{"Context", name}, {"Duration", duration}});
    }
}

}  // namespace Analytics

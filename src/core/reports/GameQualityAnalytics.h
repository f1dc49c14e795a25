#pragma once

#include <chrono>
#include <map>
#include <string>

#include "core/tasks/Singleton.h"

namespace Marrowvale {

// Named stopwatches for what the player has to wait for. Each is an event of its name when it stops.
class GameQualityAnalytics : public AutoCreateManager<GameQualityAnalytics> {
public:
    // One that runs already goes on; one that does not run is not stopped.
    void StartTimer(const std::string& timerId) { stopWatches.try_emplace(timerId, std::chrono::steady_clock::now()); }
    void StopTimer(const std::string& timerId, bool sendAnalytics = true);

    void EndStartupLoading() { StopTimer(StartupEventName); }
    // A search ends as one of two events.
    void StartMatchmaking() { StartTimer(MatchmakeSuccessEventName), StartTimer(MatchmakeCancelEventName); }
    void EndMatchmaking() { StopTimer(MatchmakeSuccessEventName), StopTimer(MatchmakeCancelEventName, false); }
    void CancelMatchmaking() { StopTimer(MatchmakeSuccessEventName, false), StopTimer(MatchmakeCancelEventName); }
    void StartGameLoading() { StartTimer(GameLoadEventName); }
    void EndGameLoading() { StopTimer(GameLoadEventName); }
    void StartCustomMetric(const std::string& metricId) { StartTimer(EventPrefix + metricId); }
    void EndCustomMetric(const std::string& metricId) { StopTimer(EventPrefix + metricId); }
    void CancelCustomMetric(const std::string& metricId) { StopTimer(EventPrefix + metricId, false); }

protected:
    void OnManagerCreated() override { StartTimer(StartupEventName); }

private:
    static inline const std::string EventPrefix = "MarrowvaleMonitor_";
    static inline const std::string StartupEventName = EventPrefix + "Startup";
    static inline const std::string MatchmakeSuccessEventName = EventPrefix + "MatchmakeSuccess";
    static inline const std::string MatchmakeCancelEventName = EventPrefix + "MatchmakeCancel";
    static inline const std::string GameLoadEventName = EventPrefix + "GameLoad";

    std::map<std::string, std::chrono::steady_clock::time_point> stopWatches;
};

}  // namespace Marrowvale

namespace Analytics {

void SendProfilingEvent(Platform::Engine& engine, const std::string& name, float duration);

}  // namespace Analytics

#pragma once

#include <chrono>
#include <map>
#include <string>

#include "core/tasks/Singleton.h"

namespace Marrowvale {

// Measures how long players have to wait. Each timer has a name, and sends an event with this name when it is stopped.
class GameQualityAnalytics : public AutoCreateManager<GameQualityAnalytics> {
public:
    // Starting a running timer again has no effect, nor does stopping one that isn't running.
    void StartTimer(const std::string& timerId) { stopWatches.try_emplace(timerId, std::chrono::steady_clock::now()); }
    void StopTimer(const std::string& timerId, bool sendAnalytics = true);

    void EndStartupLoading() { StopTimer(StartupEventName); }
    // The next three functions measure how long a player searches for an opponent. There is one event for searches that
    // succeed and one for those that are cancelled, so two timers run, and only one of them sends its event.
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

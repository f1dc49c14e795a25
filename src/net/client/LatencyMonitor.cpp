#include "net/client/LatencyMonitor.h"

#include "platform/loop/Engine.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

void LatencyMonitor::StartMonitoring(int32_t periodInMs, std::function<void(const Samples&)> callback) {
    onComplete = std::move(callback);
    period = periodInMs / 1000.0;
    started = true;
    Cancel();
    ResumeMonitoring();
}

void LatencyMonitor::ResumeMonitoring() {
    if (!started || frames) return;
    Sample();
    frames = engine.onFrame.Add([this] {
        if (engine.time.unscaledTime >= nextSample) Sample();
    });
}

void LatencyMonitor::StopMonitoring() {
    if (!frames) return;
    Cancel();
    if (onComplete) onComplete(samples);
}

void LatencyMonitor::Sample() {
    constexpr float Longest = std::numeric_limits<int16_t>::max();
    const float milliseconds = roundTrip() * 1000.0f;
    samples.push_back(std::isinf(milliseconds)
                          ? int16_t{0}
                          : static_cast<int16_t>(Platform::Mathf::TruncateToInt(std::min(milliseconds, Longest))));
    nextSample = engine.time.unscaledTime + period;
}

}  // namespace Gameplay

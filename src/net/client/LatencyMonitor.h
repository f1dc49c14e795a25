#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "platform/loop/Event.h"

namespace Platform {
class Engine;
}

namespace Gameplay {

// Measures the round-trip time at regular intervals, which don't depend on the engine's time scale.
class LatencyMonitor {
public:
    using Samples = std::vector<int16_t>;  // in milliseconds; 0 if the time is unknown

    LatencyMonitor(Platform::Engine& engine, std::function<float()> roundTrip)
        : engine(engine), roundTrip(std::move(roundTrip)) {}
    LatencyMonitor(const LatencyMonitor&) = delete;

    void StartMonitoring(int32_t periodInMs, std::function<void(const Samples&)> onComplete);
    // Continues the measurement after StopMonitoring.
    void ResumeMonitoring();
    // Stops the measurement. Calls onComplete with all samples since StartMonitoring was first called.
    void StopMonitoring();
    // Stops the measurement without calling onComplete.
    void Cancel() { frames.End(); }

private:
    void Sample();

    Platform::Engine& engine;
    std::function<float()> roundTrip;
    std::function<void(const Samples&)> onComplete;
    Samples samples;
    double period = 0.0, nextSample = 0.0;
    bool started = false;
    Platform::Subscription frames;  // empty while the measurement is stopped
};

}  // namespace Gameplay

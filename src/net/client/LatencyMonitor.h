#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "platform/loop/Event.h"

namespace Platform {
class Engine;
}

namespace Gameplay {

// Notes the round trip again and again. Seconds are those of the real clock.
class LatencyMonitor {
public:
    using Samples = std::vector<int16_t>;  // milliseconds; 0 where the round trip was unknown

    LatencyMonitor(Platform::Engine& engine, std::function<float()> roundTrip)
        : engine(engine), roundTrip(std::move(roundTrip)) {}
    LatencyMonitor(const LatencyMonitor&) = delete;

    void StartMonitoring(int32_t periodInMs, std::function<void(const Samples&)> onComplete);
    // Goes on after a stop.
    void ResumeMonitoring();
    // Hands out all samples since the first start.
    void StopMonitoring();
    // Ends without a word.
    void Cancel() { frames.End(); }

private:
    void Sample();

    Platform::Engine& engine;
    std::function<float()> roundTrip;
    std::function<void(const Samples&)> onComplete;
    Samples samples;
    double period = 0.0, nextSample = 0.0;
    bool started = false;
    Platform::Subscription frames;  // while it runs
};

}  // namespace Gameplay

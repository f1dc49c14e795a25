#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "platform/loop/CoroutineUtil.h"

namespace Gameplay {

// Notes the round trip again and again. Seconds are those of the real clock.
class LatencyMonitor {
public:
    using Samples = std::vector<int16_t>;  // milliseconds; 0 where the round trip was unknown

    LatencyMonitor(Platform::Engine& engine, Platform::CoroutineUtil coroutines, std::function<float()> roundTrip)
        : engine(engine), coroutines(std::move(coroutines)), roundTrip(std::move(roundTrip)) {}
    LatencyMonitor(const LatencyMonitor&) = delete;
    ~LatencyMonitor() { Cancel(); }

    void StartMonitoring(int32_t periodInMs, std::function<void(const Samples&)> onComplete);
    // Goes on after a stop.
    void ResumeMonitoring();
    // Hands out all samples since the first start.
    void StopMonitoring();
    // Ends without a word.
    void Cancel();

private:
    Platform::Task<> Sample();

    Platform::Engine& engine;
    Platform::CoroutineUtil coroutines;
    std::function<float()> roundTrip;
    std::function<void(const Samples&)> onComplete;
    Samples samples;
    double period = 0.0;
    bool started = false;
    bool running = false;
    Platform::RoutineHandle sampling;
};

}  // namespace Gameplay

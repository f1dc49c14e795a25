/*
 * Measures frame rates, frame durations and the time that screens need to open. The two frame
 * monitors run a coroutine that takes one measurement per frame and collects the values until
 * Complete passes them to the result handler and clears them. Stop only ends the coroutine, so a
 * later Complete still reports what was collected.
 */
#include "modules/monitoring/GameMonitors.h"

#include <algorithm>
#include <cmath>

#include "platform/loop/Engine.h"

namespace Monitoring {

namespace {

constexpr float SampledSeconds = 30.0f;
constexpr float WindowSeconds = 0.2f;

}  // namespace

void GameplayFramerateMonitor::Start(const std::string& newSource) {
    Stop();
    started = true;
    duration = SampledSeconds;
    source = newSource;
    sampling = coroutines.StartCoroutine(Sample());
}

Platform::Task<> GameplayFramerateMonitor::Sample() {
    float rates = 0.0f, window = 0.0f;
    int frames = 0;
    while (true) {
        const Platform::Time& time = engine.time;
        // Frames in which game time stands still are skipped, which also avoids a division by
        // zero.
        if (time.deltaTime > 0.0f) {
            window -= time.deltaTime;
            duration = std::max(duration - time.deltaTime, 0.0f);
            // Dividing the time scale by the scaled duration gives the real rate: at double speed,
            // 2 / 0.04 is 50 frames per second.
            rates += time.timeScale / time.deltaTime;
            ++frames;
            // The window starts at 0, so the first frame is a sample of its own. Later samples
            // average about 0.2 seconds, which is some ten frames at 50 frames per second.
            if (window <= 0.0f) {
                lastMeasure = rates / static_cast<float>(frames);
                // After the sampled time, lastMeasure is still updated, but the result no longer
                // grows.
                if (duration > 0.0f) samples.push_back(lastMeasure);
                rates = 0.0f;
                frames = 0;
                window = WindowSeconds;
            }
        }
        co_await engine.NextFrame();
    }
}

void GameplayFramerateMonitor::Complete() {
    if (!started) return;
    Stop();
    if (samples.size() > 1) onResult(source, samples);
    lastMeasure = 0.0f;
    started = false;
    samples.clear();
}

void HistogramMonitor::Start(const std::string& newSource) {
    Stop();
    started = true;
    source = newSource;
    sampling = coroutines.StartCoroutine(Sample());
}

Platform::Task<> HistogramMonitor::Sample() {
    // The default of 0 would always remain the minimum.
    histogram.Min = std::numeric_limits<int32_t>::max();
    for (float elapsed = 0.0f; elapsed < SampledSeconds;) {
        elapsed += engine.time.deltaTime;
        const auto milliseconds = static_cast<int32_t>(std::nearbyint(engine.time.unscaledDeltaTime * 1000.0f));
        histogram.Max = std::max(histogram.Max, milliseconds);
        histogram.Min = std::min(histogram.Min, milliseconds);
        // The integer division rounds down to the start of a bucket: with a size of 5, 17 ms would
        // count for 15.
        ++histogram.Bucket[milliseconds / histogram.BucketSize * histogram.BucketSize];
        lastMeasure = static_cast<float>(milliseconds);
        co_await engine.NextFrame();
    }
}

void HistogramMonitor::Complete() {
    if (!started) return;
    Stop();
    // A histogram with a single bucket is dropped without a report.
    if (histogram.Bucket.size() > 1) onResult(source, histogram);
    histogram = {};
    lastMeasure = 0.0f;
    started = false;
}

void OpenViewDurationMonitor::Start(const std::string& newSource) {
    source = newSource;
    start = std::chrono::steady_clock::now();
}

void OpenViewDurationMonitor::Complete() {
    // The total is never reset. Screens that take 0.5 and 0.3 seconds report 0.5 and then 0.8.
    total += std::chrono::steady_clock::now() - start;
    onResult(source, total);
}

}  // namespace Monitoring

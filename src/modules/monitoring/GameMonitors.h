#pragma once

#include <chrono>
#include <functional>
#include <map>
#include <vector>

#include "modules/monitoring/IGameMonitor.h"
#include "platform/loop/CoroutineUtil.h"

namespace Monitoring {

// A callback for the result of a measurement.
template <class Result>
using ResultHandler = std::function<void(const std::string& source, const Result&)>;

// Measures the frame rate five times per second. The result contains the values from the first 30 seconds.
class GameplayFramerateMonitor final : public IGameMonitor {
public:
    using Samples = std::vector<float>;

    GameplayFramerateMonitor(Platform::Engine& engine, Platform::CoroutineUtil& coroutines,
                             ResultHandler<Samples> onResult)
        : engine(engine), coroutines(coroutines), onResult(std::move(onResult)) {}
    ~GameplayFramerateMonitor() override { Stop(); }

    void Start(const std::string& source) override;
    void Stop() override { sampling.Stop(); }
    void Complete() override;
    float LastMeasure() const override { return lastMeasure; }

private:
    Platform::Task<> Sample();

    Platform::Engine& engine;
    Platform::CoroutineUtil& coroutines;
    const ResultHandler<Samples> onResult;
    Platform::RoutineHandle sampling;
    Samples samples;
    std::string source;
    float lastMeasure = 0.0f;
    float duration = 0.0f;  // number of seconds that are still to be measured
    bool started = false;
};

// Measures how long frames take, for 30 seconds. The result contains the number of frames for each duration.
class HistogramMonitor final : public IGameMonitor {
public:
    struct Histogram {
        int32_t BucketSize = 1;
        int32_t Min = 0, Max = 0;           // in milliseconds
        std::map<int32_t, int32_t> Bucket;  // number of frames by their duration in milliseconds
    };

    HistogramMonitor(Platform::Engine& engine, Platform::CoroutineUtil& coroutines, ResultHandler<Histogram> onResult)
        : engine(engine), coroutines(coroutines), onResult(std::move(onResult)) {}
    ~HistogramMonitor() override { Stop(); }

    void Start(const std::string& source) override;
    void Stop() override { sampling.Stop(); }
    void Complete() override;
    float LastMeasure() const override { return lastMeasure; }

private:
    Platform::Task<> Sample();

    Platform::Engine& engine;
    Platform::CoroutineUtil& coroutines;
    const ResultHandler<Histogram> onResult;
    Platform::RoutineHandle sampling;
    Histogram histogram;
    std::string source;
    float lastMeasure = 0.0f;
    bool started = false;
};

// Measures how long screens take to open. The result is the sum for all screens that have been opened so far.
class OpenViewDurationMonitor final : public IGameMonitor {
public:
    using Seconds = std::chrono::duration<float>;

    explicit OpenViewDurationMonitor(ResultHandler<Seconds> onResult) : onResult(std::move(onResult)) {}

    void Start(const std::string& source) override;
    void Stop() override {}
    void Complete() override;
    float LastMeasure() const override { return 0.0f; }

private:
    const ResultHandler<Seconds> onResult;
    std::string source;
    std::chrono::steady_clock::time_point start;
    Seconds total{};
};

// Measures the frame rate and the duration of frames at the same time. Used in matches.
class PerformanceMonitor final : public IGameMonitor {
public:
    PerformanceMonitor(std::unique_ptr<IGameMonitor> framerate, std::unique_ptr<IGameMonitor> histogram)
        : framerate(std::move(framerate)), histogram(std::move(histogram)) {}

    void Start(const std::string& source) override {
        framerate->Start(source);
        histogram->Start(source);
    }
    void Stop() override {
        framerate->Stop();
        histogram->Stop();
    }
    void Complete() override {
        framerate->Complete();
        histogram->Complete();
    }
    float LastMeasure() const override { return framerate->LastMeasure(); }  // in frames per second

private:
    const std::unique_ptr<IGameMonitor> framerate, histogram;
};

}  // namespace Monitoring

#pragma once

#include <cstdint>

namespace Platform {

// The engine's clocks, in seconds. All but the unscaled ones follow the time scale.
struct Time {
    float deltaTime = 0.0f;  // of the current frame; during a fixed step, the step
    float unscaledDeltaTime = 0.0f;
    float smoothDeltaTime = 0.0f;  // the mean of the latest frames
    float fixedDeltaTime = 0.02f;
    float timeScale = 1.0f;
    // At most this much time is caught up in one frame; what is beyond is lost.
    float maximumDeltaTime = 0.3333333f;
    double time = 0.0;
    double fixedTime = 0.0;
    double unscaledTime = 0.0;
    int64_t frameCount = 0;
};

// Where the engine gets the real time from: the monotonic clock, or one that a test turns by hand.
class Clock {
public:
    virtual ~Clock() = default;
    virtual double Now() = 0;  // seconds
    // Rests until the given moment.
    virtual void SleepUntil(double moment) = 0;
};

class MonotonicClock final : public Clock {
public:
    double Now() override;
    void SleepUntil(double moment) override;
};

class ManualClock final : public Clock {
public:
    double Now() override { return now; }
    void SleepUntil(double moment) override { now = moment > now ? moment : now; }
    void Advance(double seconds) { now += seconds; }

private:
    double now = 0.0;
};

}  // namespace Platform

#pragma once

#include <cstdint>

namespace Platform {

// The engine's clocks, in seconds. All of them except the unscaled ones follow the time scale.
struct Time {
    float deltaTime = 0.0f;  // length of the current frame or, during a fixed step, of that step
    float unscaledDeltaTime = 0.0f;
    float smoothDeltaTime = 0.0f;  // average of the latest frames
    float fixedDeltaTime = 0.02f;
    float timeScale = 1.0f;
    // The maximum time by which one frame advances the scaled clocks. After a longer frame, the game doesn't catch up
    // with real time.
    float maximumDeltaTime = 0.3333333f;
    double time = 0.0;
    double fixedTime = 0.0;
    double unscaledTime = 0.0;
    int64_t frameCount = 0;
};

// The engine's source of real time. This is either the system's monotonic clock, or a clock that tests advance by hand.
class Clock {
public:
    virtual ~Clock() = default;
    virtual double Now() = 0;  // in seconds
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

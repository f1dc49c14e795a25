#pragma once

#include "platform/loop/Time.h"

namespace Gameplay {

// Provides the durations of the engine's steps and frames to classes that need nothing else from the engine.
class FixedTimeClockInfo {
public:
    explicit FixedTimeClockInfo(const Platform::Time& time) : time(time) {}
    float FixedDeltaTime() const { return time.fixedDeltaTime; }
    float DeltaTime() const { return time.deltaTime; }

private:
    const Platform::Time& time;
};

}  // namespace Gameplay

#pragma once

#include "platform/loop/Time.h"

namespace Gameplay {

// The engine's step and frame times, for those who need no more of the engine.
class FixedTimeClockInfo {
public:
    explicit FixedTimeClockInfo(const Platform::Time& time) : time(time) {}
    float FixedDeltaTime() const { return time.fixedDeltaTime; }
    float DeltaTime() const { return time.deltaTime; }

private:
    const Platform::Time& time;
};

}  // namespace Gameplay

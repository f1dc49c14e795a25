#pragma once

#include <algorithm>
#include <random>

#include "platform/loop/Engine.h"

namespace Gameplay {

// Returns the delay of a message in a simulated network, in seconds. The message arrives at least `spacing` seconds
// after the previous one, and `last` becomes the time of its arrival.
inline float ThrottleDelay(Platform::Engine& engine, double& last, double spacing, float latency, float variance) {
    const double now = engine.time.time;
    const double oneWay = (latency + variance * std::uniform_real_distribution<float>()(engine.random)) * 0.5;
    const double delay = std::max(oneWay, std::max(last - now, 0.0) + spacing);
    last = now + delay;
    return static_cast<float>(delay);
}

}  // namespace Gameplay

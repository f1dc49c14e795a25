#pragma once

#include <algorithm>
#include <random>

#include "platform/loop/Engine.h"

namespace Gameplay {

// Returns how many seconds to delay a message to simulate a slow network. `last` contains the arrival time of the
// previous message. The function replaces it with the arrival time of the new message. Messages arrive at least
// `spacing` seconds apart.
inline float ThrottleDelay(Platform::Engine& engine, double& last, double spacing, float latency, float variance) {
    const double now = engine.time.time;
    const double oneWay = (latency + variance * std::uniform_real_distribution<float>()(engine.random)) * 0.5;
    const double delay = std::max(oneWay, std::max(last - now, 0.0) + spacing);
    last = now + delay;
    return static_cast<float>(delay);
}

}  // namespace Gameplay

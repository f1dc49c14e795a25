#include "platform/loop/Time.h"

#include <chrono>
#include <thread>

namespace Platform {

using Steady = std::chrono::steady_clock;

double MonotonicClock::Now() { return std::chrono::duration<double>(Steady::now().time_since_epoch()).count(); }

void MonotonicClock::SleepUntil(double moment) {
    const auto duration = std::chrono::duration_cast<Steady::duration>(std::chrono::duration<double>(moment));
    std::this_thread::sleep_until(Steady::time_point(duration));
}

}  // namespace Platform

#pragma once

#include "core/time/DateTime.h"

namespace App {

// By how much a clock is ahead, or behind, that shows noon of a day of this week. Days count from Monday on, which is
// 0.
inline Marrowvale::TimeSpan LeadToNoon(int day) {
    using namespace std::chrono;
    const auto now = Marrowvale::DeviceUtcNow();
    const auto today = floor<days>(now);
    return today - (weekday(today) - Monday) + days(day) + hours(12) - now;
}

}  // namespace App

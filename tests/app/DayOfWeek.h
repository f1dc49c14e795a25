#pragma once

#include "core/time/DateTime.h"

namespace App {

// Returns the time from now until noon on a day of this week (negative if that is in the past). Day 0 is this Monday,
// and day 7 is next Monday.
inline Marrowvale::TimeSpan LeadToNoon(int day) {
    using namespace std::chrono;
    const auto now = Marrowvale::DeviceUtcNow();
    const auto today = floor<days>(now);
    return today - (weekday(today) - Monday) + days(day) + hours(12) - now;
}

}  // namespace App

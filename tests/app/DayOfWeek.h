#pragma once

#include "core/time/DateTime.h"

namespace App {

// Returns the offset from the current time to noon on the given day of this week. Monday is 0, and Monday next week is
// 7.
inline Marrowvale::TimeSpan LeadToNoon(int day) {
    using namespace std::chrono;
    const auto now = Marrowvale::DeviceUtcNow();
    const auto today = floor<days>(now);
    return today - (weekday(today) - Monday) + days(day) + hours(12) - now;
}

}  // namespace App

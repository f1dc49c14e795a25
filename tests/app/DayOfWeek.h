#pragma once

#include "core/time/DateTime.h"

namespace App {

// Next Monday, for tests that need no particular day. With a past day, the player's login to the chat could seem to
// have expired, because the game uses the device's date until it knows the servers' date.
constexpr int NextMonday = 7;

// Returns the time from now until noon on a day of this week (negative if that is in the past). Day 0 is this Monday,
// and day 7 is next Monday.
inline Marrowvale::TimeSpan LeadToNoon(int day) {
    using namespace std::chrono;
    const auto now = Marrowvale::DeviceUtcNow();
    static const auto today = floor<days>(now);  // so that the week stays the same if it ends during a test
    return today - (weekday(today) - Monday) + days(day) + hours(12) - now;
}

}  // namespace App

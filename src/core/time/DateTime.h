#pragma once

#include <chrono>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Marrowvale {

// A time span in steps of 100 nanoseconds. All times that are stored or sent have this unit.
using TimeSpan = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;
using DateTime = std::chrono::sys_time<TimeSpan>;  // in UTC

// Returns the time of the device's clock, which players can change. Use AppDateTime if you need the real time.
DateTime DeviceUtcNow();

// The next functions convert dates to and from Unix times. Fractions are truncated towards 1970.
constexpr int64_t ToMillis(DateTime date) {
    return std::chrono::duration_cast<std::chrono::milliseconds>(date.time_since_epoch()).count();
}
constexpr int64_t ToEpoch(DateTime date) { return ToMillis(date) / 1000; }
constexpr DateTime FromMillis(int64_t milliseconds) { return DateTime(std::chrono::milliseconds(milliseconds)); }
constexpr DateTime FromEpoch(int64_t seconds) { return DateTime(std::chrono::seconds(seconds)); }
constexpr int64_t ToOffsetDay(DateTime date) { return ToEpoch(date) / 86400; }

std::string FormatSortable(DateTime date);   // such as 2026-01-05T10:00:00
std::string FormatRoundTrip(DateTime date);  // such as 2026-01-05T10:00:00.1234567Z
// Parses a date, optionally with a time, fractions of a second and a time zone. Without a zone, the time is UTC.
// Returns nothing if the text isn't a date.
std::optional<DateTime> ParseDateTime(std::string_view text);

// Converts a time span to text in the format [-][d.]hh:mm:ss[.fffffff].
std::string FormatTimeSpan(TimeSpan span);
std::optional<TimeSpan> ParseTimeSpan(std::string_view text);

}  // namespace Marrowvale

#pragma once

#include <chrono>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Marrowvale {

// Steps of 100 nanoseconds, as every stored and sent time has them.
using TimeSpan = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;
using DateTime = std::chrono::sys_time<TimeSpan>;  // UTC

// By the clock of the device, which its owner may set as he likes. What depends on real time asks AppDateTime.
DateTime DeviceUtcNow();

// Unix times. The whole seconds and milliseconds are cut towards 1970.
constexpr int64_t ToMillis(DateTime date) {
    return std::chrono::duration_cast<std::chrono::milliseconds>(date.time_since_epoch()).count();
}
constexpr int64_t ToEpoch(DateTime date) { return ToMillis(date) / 1000; }
constexpr DateTime FromMillis(int64_t milliseconds) { return DateTime(std::chrono::milliseconds(milliseconds)); }
constexpr DateTime FromEpoch(int64_t seconds) { return DateTime(std::chrono::seconds(seconds)); }
constexpr int64_t ToOffsetDay(DateTime date) { return ToEpoch(date) / 86400; }

std::string FormatSortable(DateTime date);   // 2026-01-05T10:00:00
std::string FormatRoundTrip(DateTime date);  // 2026-01-05T10:00:00.1234567Z
// Reads a date with or without a time, fractions and a zone; without one it is taken for UTC.
std::optional<DateTime> ParseDateTime(std::string_view text);

// [-][d.]hh:mm:ss[.fffffff]
std::string FormatTimeSpan(TimeSpan span);
std::optional<TimeSpan> ParseTimeSpan(std::string_view text);

}  // namespace Marrowvale

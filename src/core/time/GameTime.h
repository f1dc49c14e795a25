#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>

#include "core/time/DateTime.h"

// The game's calendar: dates of the device's own clock, where the player lives. What must not be changed by setting the
// clock asks AppDateTime instead.
namespace Utils {

// A moment as the clock on the wall shows it.
using LocalTime = std::chrono::local_time<Marrowvale::TimeSpan>;

LocalTime ToLocalTime(Marrowvale::DateTime time);
inline LocalTime GetGameTime() { return ToLocalTime(Marrowvale::DeviceUtcNow()); }
inline bool IsBiggerThanGameTime(LocalTime time) { return time > GetGameTime(); }

// Since the first day of the year 1.
int32_t GetServerTimeMin(LocalTime now = GetGameTime());
int64_t GetServerTimeSec(LocalTime now = GetGameTime());
int64_t GetServerTimeMs(LocalTime now = GetGameTime());
constexpr int32_t SecToMin(int32_t seconds) { return seconds / 60; }
// Of the year: the first is the one with 1 January, and each begins on a Sunday.
int GetGameTimeOfWeek(LocalTime now = GetGameTime());

LocalTime GetGameTimeAddedSecond(float seconds, LocalTime now = GetGameTime());
inline LocalTime GetGameTimeAddedHourMinute(int hours, int minutes, LocalTime now = GetGameTime()) {
    return now + std::chrono::hours(hours) + std::chrono::minutes(minutes);
}
inline LocalTime GetGameTimeAddedDayHour(int days, int hours, LocalTime now = GetGameTime()) {
    return now + std::chrono::days(days) + std::chrono::hours(hours);
}

LocalTime GetFlooredTime_Day(LocalTime time);
// The Monday of a week that runs from Sunday to Saturday: a Sunday goes forwards to the next day.
LocalTime GetFlooredTime_Week(LocalTime time);
LocalTime GetFlooredTime_Month(LocalTime time);
inline LocalTime GetFlooredGameTime_Day() { return GetFlooredTime_Day(GetGameTime()); }
inline LocalTime GetFlooredGameTime_Week() { return GetFlooredTime_Week(GetGameTime()); }
inline LocalTime GetFlooredGameTime_Month() { return GetFlooredTime_Month(GetGameTime()); }
// The beginning of this day, moved on by how far the clock on the wall is before UTC.
LocalTime GetFlooredGameTime_Day_LocalTime();
// From the beginning of one day, or week, to that of another, in days.
int64_t GetFlooredDiffDays(LocalTime target, LocalTime now = GetGameTime());
int64_t GetFlooredDiffWeeks(LocalTime target, LocalTime now = GetGameTime());

// What is left of a span, which counts as nothing once it has passed; the largest part tells how long ago that was.
struct DaysAndHours {
    int64_t days;
    int hours;
    friend bool operator==(const DaysAndHours&, const DaysAndHours&) = default;
};
struct HoursAndMinutes {
    int64_t hours;
    int minutes;
    friend bool operator==(const HoursAndMinutes&, const HoursAndMinutes&) = default;
};
DaysAndHours GetCompareTime(LocalTime until, LocalTime now = GetGameTime());
HoursAndMinutes GetCompareTimeMinutes(LocalTime until, LocalTime now = GetGameTime());
int64_t GetCompareTimeSeconds(LocalTime until, LocalTime now = GetGameTime());  // within the minute
double GetCompareTimeTotalSeconds(LocalTime until, LocalTime now = GetGameTime());
struct DaysHoursAndMinutes {
    int64_t days;
    int hours, minutes;
    friend bool operator==(const DaysHoursAndMinutes&, const DaysHoursAndMinutes&) = default;
};
// Nothing for a moment that was never set.
DaysHoursAndMinutes GetCompareTimeTuple(std::optional<LocalTime> until, LocalTime now = GetGameTime());

// The same for what has passed of it.
inline DaysAndHours GetCompareBeforeTime(LocalTime since, LocalTime now = GetGameTime()) {
    return GetCompareTime(now, since);
}
inline HoursAndMinutes GetCompareBeforeTimeMinutes(LocalTime since, LocalTime now = GetGameTime()) {
    return GetCompareTimeMinutes(now, since);
}
inline int64_t GetCompareBeforeTimeSeconds(LocalTime since, LocalTime now = GetGameTime()) {
    return GetCompareTimeSeconds(now, since);
}
// Negative for a moment that is yet to come.
inline int64_t GetCompareBeforeTimeTotalSeconds(LocalTime since, LocalTime now = GetGameTime()) {
    return std::chrono::duration_cast<std::chrono::seconds>(now - since).count();
}

// "59", "1:01", "1:02:05"
std::string GetSimpleDuration_Sec(float seconds);
// "0:01:01"
std::string GetSimpleDuration_Num(float seconds);
// "62:05"
std::string GetSimpleDuration_MS(float seconds);
// "45:05", and "01:30:00" from one hour on; whole days are not shown.
std::string GetTimeStringFromSecond(int64_t seconds);
inline std::string GetTimeString(Marrowvale::TimeSpan span) {
    return GetTimeStringFromSecond(std::chrono::duration_cast<std::chrono::seconds>(span).count());
}

// Dates as numbers: 20240131. Throws a DataError for what is no date.
LocalTime GetDateParse(int32_t date);
// Between two of the form 240131. The last day itself counts only at its first moment.
bool CheckIsOnPeriod(LocalTime time, int32_t firstDate, int32_t lastDate);
// Now, between the first two of a list; never with fewer.
inline bool CheckIsOnPeriod(std::span<const int32_t> dates) {
    return dates.size() >= 2 && CheckIsOnPeriod(GetGameTime(), dates[0], dates[1]);
}

}  // namespace Utils

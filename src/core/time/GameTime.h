#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>

#include "core/time/DateTime.h"

// Functions for calendar times, based on the device's clock and time zone. Players can change this clock, so use
// AppDateTime for anything that they could cheat with.
namespace Utils {

// A time in the device's time zone.
using LocalTime = std::chrono::local_time<Marrowvale::TimeSpan>;

LocalTime ToLocalTime(Marrowvale::DateTime time);
inline LocalTime GetGameTime() { return ToLocalTime(Marrowvale::DeviceUtcNow()); }
inline bool IsBiggerThanGameTime(LocalTime time) { return time > GetGameTime(); }

// The next three functions return the time since 1 January of the year 1.
int32_t GetServerTimeMin(LocalTime now = GetGameTime());
int64_t GetServerTimeSec(LocalTime now = GetGameTime());
int64_t GetServerTimeMs(LocalTime now = GetGameTime());
constexpr int32_t SecToMin(int32_t seconds) { return seconds / 60; }
// Returns the number of the week in its year. Week 1 contains 1 January, and weeks start on Sunday.
int GetGameTimeOfWeek(LocalTime now = GetGameTime());

LocalTime GetGameTimeAddedSecond(float seconds, LocalTime now = GetGameTime());
inline LocalTime GetGameTimeAddedHourMinute(int hours, int minutes, LocalTime now = GetGameTime()) {
    return now + std::chrono::hours(hours) + std::chrono::minutes(minutes);
}
inline LocalTime GetGameTimeAddedDayHour(int days, int hours, LocalTime now = GetGameTime()) {
    return now + std::chrono::days(days) + std::chrono::hours(hours);
}

LocalTime GetFlooredTime_Day(LocalTime time);
// Returns the Monday of the week that contains this time. Weeks run from Sunday to Saturday, so for a Sunday, the
// result is the next day.
LocalTime GetFlooredTime_Week(LocalTime time);
LocalTime GetFlooredTime_Month(LocalTime time);
inline LocalTime GetFlooredGameTime_Day() { return GetFlooredTime_Day(GetGameTime()); }
inline LocalTime GetFlooredGameTime_Week() { return GetFlooredTime_Week(GetGameTime()); }
inline LocalTime GetFlooredGameTime_Month() { return GetFlooredTime_Month(GetGameTime()); }
// Returns the beginning of the current day, plus the offset of the time zone from UTC.
LocalTime GetFlooredGameTime_Day_LocalTime();
// GetFlooredDiffDays returns the number of days from the target to today. GetFlooredDiffWeeks returns the number of
// days from the Monday of the target's week to the Monday of the current week. Both results are negative if the target
// is in the future.
int64_t GetFlooredDiffDays(LocalTime target, LocalTime now = GetGameTime());
int64_t GetFlooredDiffWeeks(LocalTime target, LocalTime now = GetGameTime());

// The remaining time until a moment, in whole units. If the moment has passed, the first member is negative or zero,
// and the others are zero.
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
int64_t GetCompareTimeSeconds(LocalTime until, LocalTime now = GetGameTime());  // only the seconds, from 0 to 59
double GetCompareTimeTotalSeconds(LocalTime until, LocalTime now = GetGameTime());
struct DaysHoursAndMinutes {
    int64_t days;
    int hours, minutes;
    friend bool operator==(const DaysHoursAndMinutes&, const DaysHoursAndMinutes&) = default;
};
// Returns only zeros if `until` is empty.
DaysHoursAndMinutes GetCompareTimeTuple(std::optional<LocalTime> until, LocalTime now = GetGameTime());

// The next functions correspond to those above, but return the time that has passed since a moment.
inline DaysAndHours GetCompareBeforeTime(LocalTime since, LocalTime now = GetGameTime()) {
    return GetCompareTime(now, since);
}
inline HoursAndMinutes GetCompareBeforeTimeMinutes(LocalTime since, LocalTime now = GetGameTime()) {
    return GetCompareTimeMinutes(now, since);
}
inline int64_t GetCompareBeforeTimeSeconds(LocalTime since, LocalTime now = GetGameTime()) {
    return GetCompareTimeSeconds(now, since);
}
// Returns the number of seconds since a moment, which is negative if the moment is in the future.
inline int64_t GetCompareBeforeTimeTotalSeconds(LocalTime since, LocalTime now = GetGameTime()) {
    return std::chrono::duration_cast<std::chrono::seconds>(now - since).count();
}

// Formats a duration as "59", "1:01" or "1:02:05".
std::string GetSimpleDuration_Sec(float seconds);
// Formats a duration as hours, minutes and seconds, such as "0:01:01".
std::string GetSimpleDuration_Num(float seconds);
// Formats a duration as minutes and seconds, such as "62:05".
std::string GetSimpleDuration_MS(float seconds);
// Formats a duration as "45:05", or as "01:30:00" if it is an hour or longer. Whole days are left out.
std::string GetTimeStringFromSecond(int64_t seconds);
inline std::string GetTimeString(Marrowvale::TimeSpan span) {
    return GetTimeStringFromSecond(std::chrono::duration_cast<std::chrono::seconds>(span).count());
}

// Converts a number such as 20240131 to a date. Throws a DataError if it isn't a valid date.
LocalTime GetDateParse(int32_t date);
// Returns true if the time is between two dates such as 240131, which is 31 January 2024. The period includes the first
// date, but not the last one.
bool CheckIsOnPeriod(LocalTime time, int32_t firstDate, int32_t lastDate);
// Returns true if the current time is between the first two dates of the list. Returns false if the list has fewer than
// two.
inline bool CheckIsOnPeriod(std::span<const int32_t> dates) {
    return dates.size() >= 2 && CheckIsOnPeriod(GetGameTime(), dates[0], dates[1]);
}

}  // namespace Utils

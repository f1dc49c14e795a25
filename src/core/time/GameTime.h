#pragma once

#include <cstdint>
#include <string>

#include "core/time/DateTime.h"

// The game's calendar: dates of the device's own clock, where the player lives. What must not be changed by setting the
// clock asks AppDateTime instead.
namespace Utils {

// A moment as the clock on the wall shows it.
using LocalTime = std::chrono::local_time<Marrowvale::TimeSpan>;

LocalTime GetGameTime();

LocalTime GetFlooredTime_Day(LocalTime time);
// The Monday of a week that runs from Sunday to Saturday: a Sunday goes forwards to the next day.
LocalTime GetFlooredTime_Week(LocalTime time);
LocalTime GetFlooredTime_Month(LocalTime time);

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
DaysAndHours GetCompareTime(LocalTime until, LocalTime now);
HoursAndMinutes GetCompareTimeMinutes(LocalTime until, LocalTime now);

// "59", "1:01", "1:02:05"
std::string GetSimpleDuration_Sec(float seconds);
// "0:01:01"
std::string GetSimpleDuration_Num(float seconds);
// "62:05"
std::string GetSimpleDuration_MS(float seconds);
// "45:05", and "01:30:00" from one hour on; whole days are not shown.
std::string GetTimeStringFromSecond(int64_t seconds);

// Dates as numbers: 20240131. Throws a DataError for what is no date.
LocalTime GetDateParse(int32_t date);
// Between two of the form 240131. The last day itself counts only at its first moment.
bool CheckIsOnPeriod(LocalTime time, int32_t firstDate, int32_t lastDate);

}  // namespace Utils

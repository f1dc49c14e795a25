#include "core/time/GameTime.h"

#include <algorithm>
#include <ctime>

#include "platform/data/DataError.h"
#include "platform/math/Mathf.h"

using namespace std::chrono;
using Marrowvale::TimeSpan;

namespace Utils {

namespace {

LocalTime FromNumbers(int yearNumber, int monthNumber, int dayNumber) {
    const year_month_day date{year(yearNumber), month(static_cast<unsigned>(monthNumber)),
                              day(static_cast<unsigned>(dayNumber))};
    if (!date.ok()) throw Platform::DataError("invalid date");
    return local_days(date);
}

// Converts a number such as 240131 to a date. Years below 30 are in the 21st century, all others in the 20th.
LocalTime FromShortDate(int32_t date) {
    if (date < 100'000 || date > 999'999) throw Platform::DataError("a date must have six digits");
    const int yearNumber = date / 10'000;
    return FromNumbers(yearNumber + (yearNumber < 30 ? 2000 : 1900), date / 100 % 100, date % 100);
}

template <class... Numbers>
std::string Format(const char* pattern, Numbers... numbers) {
    char text[64];
    std::snprintf(text, sizeof text, pattern, numbers...);
    return text;
}

}  // namespace

LocalTime ToLocalTime(Marrowvale::DateTime time) {
    const std::time_t seconds = Marrowvale::ToEpoch(time);
    std::tm local{};
    tzset();  // localtime_r alone wouldn't notice that the player has travelled to another time zone
    localtime_r(&seconds, &local);
    return LocalTime(time.time_since_epoch() + std::chrono::seconds(local.tm_gmtoff));
}

namespace {

TimeSpan SinceYearOne(LocalTime time) { return time - local_days(year(1) / January / day(1)); }

}  // namespace

int32_t GetServerTimeMin(LocalTime now) {
    return static_cast<int32_t>(duration_cast<minutes>(SinceYearOne(now)).count());
}
int64_t GetServerTimeSec(LocalTime now) { return duration_cast<seconds>(SinceYearOne(now)).count(); }
int64_t GetServerTimeMs(LocalTime now) { return duration_cast<milliseconds>(SinceYearOne(now)).count(); }

int GetGameTimeOfWeek(LocalTime now) {
    const auto today = floor<days>(now);
    const local_days newYear(year_month_day(today).year() / January / day(1));
    const auto beforeIt = weekday(newYear).c_encoding();
    return static_cast<int>(((today - newYear).count() + beforeIt) / 7) + 1;
}

LocalTime GetGameTimeAddedSecond(float added, LocalTime now) {
    return now + duration_cast<TimeSpan>(duration<double>(added));
}

LocalTime GetFlooredGameTime_Day_LocalTime() {
    const LocalTime now = GetGameTime();
    // Round the difference to whole seconds, because the clock is read twice, with a short delay in between.
    const auto ahead = round<seconds>(now.time_since_epoch() - Marrowvale::DeviceUtcNow().time_since_epoch());
    return GetFlooredTime_Day(now) + ahead;
}

int64_t GetFlooredDiffDays(LocalTime target, LocalTime now) {
    return duration_cast<days>(GetFlooredTime_Day(now) - GetFlooredTime_Day(target)).count();
}

int64_t GetFlooredDiffWeeks(LocalTime target, LocalTime now) {
    return duration_cast<days>(GetFlooredTime_Week(now) - GetFlooredTime_Week(target)).count();
}

LocalTime GetFlooredTime_Day(LocalTime time) { return floor<days>(time); }

LocalTime GetFlooredTime_Week(LocalTime time) {
    const auto date = floor<days>(time);
    return date + days(1) - days(weekday(date).c_encoding());
}

LocalTime GetFlooredTime_Month(LocalTime time) {
    const year_month_day date(floor<days>(time));
    return local_days(date.year() / date.month() / day(1));
}

DaysAndHours GetCompareTime(LocalTime until, LocalTime now) {
    const TimeSpan left = until - now, notPassed = std::max(left, TimeSpan::zero());
    return {duration_cast<days>(left).count(), static_cast<int>(duration_cast<hours>(notPassed).count() % 24)};
}

HoursAndMinutes GetCompareTimeMinutes(LocalTime until, LocalTime now) {
    const TimeSpan left = until - now, notPassed = std::max(left, TimeSpan::zero());
    return {duration_cast<hours>(left).count(), static_cast<int>(duration_cast<minutes>(notPassed).count() % 60)};
}

int64_t GetCompareTimeSeconds(LocalTime until, LocalTime now) {
    return duration_cast<seconds>(std::max(until - now, TimeSpan::zero())).count() % 60;
}

double GetCompareTimeTotalSeconds(LocalTime until, LocalTime now) {
    return duration<double>(std::max(until - now, TimeSpan::zero())).count();
}

DaysHoursAndMinutes GetCompareTimeTuple(std::optional<LocalTime> until, LocalTime now) {
    if (!until) return {};
    const auto [wholeDays, wholeHours] = GetCompareTime(*until, now);
    return {wholeDays, wholeHours, GetCompareTimeMinutes(*until, now).minutes};
}

std::string GetSimpleDuration_Sec(float seconds) {
    const int whole = Platform::Mathf::TruncateToInt(seconds);
    if (whole >= 3600) return GetSimpleDuration_Num(seconds);
    return whole >= 60 ? GetSimpleDuration_MS(seconds) : std::to_string(whole);
}

std::string GetSimpleDuration_Num(float seconds) {
    const int whole = Platform::Mathf::TruncateToInt(seconds);
    return Format("%d:%02d:%02d", whole / 3600, whole / 60 % 60, whole % 60);
}

std::string GetSimpleDuration_MS(float seconds) {
    const int whole = Platform::Mathf::TruncateToInt(seconds);
    return Format("%d:%02d", whole / 60, whole % 60);
}

std::string GetTimeStringFromSecond(int64_t seconds) {
    const auto inDay = static_cast<int>(seconds % 86400);
    if (seconds >= 3600) return Format("%02d:%02d:%02d", inDay / 3600, inDay / 60 % 60, inDay % 60);
    return Format("%02d:%02d", inDay / 60, inDay % 60);
}

LocalTime GetDateParse(int32_t date) {
    if (date < 1'0000'000 || date > 9999'9999) throw Platform::DataError("a date must have eight digits");
    return FromNumbers(date / 10'000, date / 100 % 100, date % 100);
}

bool CheckIsOnPeriod(LocalTime time, int32_t firstDate, int32_t lastDate) {
    return FromShortDate(firstDate) <= time && time <= FromShortDate(lastDate);
}

}  // namespace Utils

#include "core/time/GameTime.h"

#include <gtest/gtest.h>

#include "platform/data/DataError.h"

using namespace Utils;

namespace {

LocalTime At(const char* text) { return LocalTime(Marrowvale::ParseDateTime(text).value().time_since_epoch()); }

TEST(GameTime, RoundsToWeeksMonthsAndDays) {
    const std::pair<const char*, const char*> weeks[] = {{"2024-05-08T10:00", "2024-05-06"},
                                                         {"2024-05-12T10:00", "2024-05-13"},
                                                         {"2024-05-13T08:00", "2024-05-13"},
                                                         {"2024-05-11", "2024-05-06"}};
    for (const auto& [time, monday] : weeks) EXPECT_EQ(GetFlooredTime_Week(At(time)), At(monday)) << time;
    EXPECT_EQ(GetFlooredTime_Month(At("2024-02-29T23:59")), At("2024-02-01"));
    EXPECT_EQ(GetFlooredTime_Day(At("2024-02-29T23:59")), At("2024-02-29"));
}

TEST(GameTime, CalculatesTheRemainingTime) {
    const LocalTime now = At("2024-05-10T14:20:30");
    EXPECT_EQ(GetCompareTime(At("2024-05-12T16:00"), now), (DaysAndHours{2, 1}));
    EXPECT_EQ(GetCompareTimeMinutes(At("2024-05-12T16:00"), now), (HoursAndMinutes{49, 39}));
    EXPECT_EQ(GetCompareTime(At("2024-05-10T12:00"), now), (DaysAndHours{0, 0}));
    EXPECT_EQ(GetCompareTimeMinutes(At("2024-05-10T12:00"), now), (HoursAndMinutes{-2, 0}));
}

TEST(GameTime, CountsDaysAndWeeks) {
    const LocalTime sunday = At("2024-05-12T10:00");
    EXPECT_EQ(GetFlooredDiffWeeks(At("2024-05-11T10:00"), sunday), 7);
    EXPECT_EQ(GetFlooredDiffWeeks(At("2024-05-06"), At("2024-05-11T10:00")), 0);
    EXPECT_EQ(GetFlooredDiffDays(At("2024-05-11T23:59"), sunday), 1);
    const std::pair<const char*, int> weeks[] = {
        {"2024-01-01", 1}, {"2024-01-06", 1}, {"2024-01-07", 2}, {"2023-01-01", 1}, {"2024-12-31", 53}};
    for (const auto& [day, week] : weeks) EXPECT_EQ(GetGameTimeOfWeek(At(day)), week) << day;
    EXPECT_EQ(GetServerTimeSec(At("0001-01-02")), 86400);
    EXPECT_EQ(GetGameTimeAddedSecond(1.5f, At("2024-05-12")) - At("2024-05-12"), std::chrono::milliseconds(1500));
    EXPECT_EQ(GetCompareBeforeTimeTotalSeconds(At("2024-05-12T10:01"), sunday), -60);
    EXPECT_EQ(GetCompareTimeTuple({}, sunday), (DaysHoursAndMinutes{}));
    EXPECT_EQ(GetCompareTimeTuple(At("2024-05-13T12:30"), sunday), (DaysHoursAndMinutes{1, 2, 30}));
}

TEST(GameTime, FormatsDurations) {
    EXPECT_EQ(GetSimpleDuration_Sec(59.9f), "59");
    EXPECT_EQ(GetSimpleDuration_Sec(61), "1:01");
    EXPECT_EQ(GetSimpleDuration_Sec(3725), "1:02:05");
    EXPECT_EQ(GetSimpleDuration_Num(61), "0:01:01");
    EXPECT_EQ(GetSimpleDuration_MS(3725), "62:05");
    EXPECT_EQ(GetTimeStringFromSecond(5400), "01:30:00");
    EXPECT_EQ(GetTimeStringFromSecond(2705), "45:05");
    EXPECT_EQ(GetTimeStringFromSecond(90000), "01:00:00");
}

TEST(GameTime, ParsesNumericDates) {
    EXPECT_EQ(GetDateParse(20240229), At("2024-02-29"));
    EXPECT_THROW(GetDateParse(20230229), Platform::DataError);
    EXPECT_THROW(GetDateParse(240229), Platform::DataError);
    EXPECT_FALSE(CheckIsOnPeriod(At("2024-03-05T12:00"), 240301, 240305));
    EXPECT_TRUE(CheckIsOnPeriod(At("2024-03-05"), 240301, 240305));
    EXPECT_TRUE(CheckIsOnPeriod(At("1999-12-31"), 990101, 240305));
    EXPECT_THROW(CheckIsOnPeriod(At("2024-03-05"), 90301, 240305), Platform::DataError);
}

}  // namespace

#include "core/time/GameTime.h"

#include <gtest/gtest.h>

#include "platform/data/DataError.h"

using namespace Utils;

namespace {

LocalTime At(const char* text) { return LocalTime(Marrowvale::ParseDateTime(text).value().time_since_epoch()); }

TEST(GameTime, FloorsToTheCalendar) {
    const std::pair<const char*, const char*> weeks[] = {{"2024-05-08T10:00", "2024-05-06"},
                                                         {"2024-05-12T10:00", "2024-05-13"},
                                                         {"2024-05-13T08:00", "2024-05-13"},
                                                         {"2024-05-11", "2024-05-06"}};
    for (const auto& [time, monday] : weeks) EXPECT_EQ(GetFlooredTime_Week(At(time)), At(monday)) << time;
    EXPECT_EQ(GetFlooredTime_Month(At("2024-02-29T23:59")), At("2024-02-01"));
    EXPECT_EQ(GetFlooredTime_Day(At("2024-02-29T23:59")), At("2024-02-29"));
}

TEST(GameTime, TellsWhatIsLeft) {
    const LocalTime now = At("2024-05-10T14:20:30");
    EXPECT_EQ(GetCompareTime(At("2024-05-12T16:00"), now), (DaysAndHours{2, 1}));
    EXPECT_EQ(GetCompareTimeMinutes(At("2024-05-12T16:00"), now), (HoursAndMinutes{49, 39}));
    EXPECT_EQ(GetCompareTime(At("2024-05-10T12:00"), now), (DaysAndHours{0, 0}));
    EXPECT_EQ(GetCompareTimeMinutes(At("2024-05-10T12:00"), now), (HoursAndMinutes{-2, 0}));
}

TEST(GameTime, WritesDurations) {
    EXPECT_EQ(GetSimpleDuration_Sec(59.9f), "59");
    EXPECT_EQ(GetSimpleDuration_Sec(61), "1:01");
    EXPECT_EQ(GetSimpleDuration_Sec(3725), "1:02:05");
    EXPECT_EQ(GetSimpleDuration_Num(61), "0:01:01");
    EXPECT_EQ(GetSimpleDuration_MS(3725), "62:05");
    EXPECT_EQ(GetTimeStringFromSecond(5400), "01:30:00");
    EXPECT_EQ(GetTimeStringFromSecond(2705), "45:05");
    EXPECT_EQ(GetTimeStringFromSecond(90000), "01:00:00");
}

TEST(GameTime, ReadsDatesAsNumbers) {
    EXPECT_EQ(GetDateParse(20240229), At("2024-02-29"));
    EXPECT_THROW(GetDateParse(20230229), Platform::DataError);
    EXPECT_THROW(GetDateParse(240229), Platform::DataError);
    EXPECT_FALSE(CheckIsOnPeriod(At("2024-03-05T12:00"), 240301, 240305));
    EXPECT_TRUE(CheckIsOnPeriod(At("2024-03-05"), 240301, 240305));
    EXPECT_TRUE(CheckIsOnPeriod(At("1999-12-31"), 990101, 240305));
    EXPECT_THROW(CheckIsOnPeriod(At("2024-03-05"), 90301, 240305), Platform::DataError);
}

}  // namespace

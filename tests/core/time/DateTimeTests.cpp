#include "core/time/DateTime.h"

#include <gtest/gtest.h>

using namespace Marrowvale;
using namespace std::chrono_literals;

namespace {

TEST(DateTime, RoundTripsTexts) {
    const DateTime date = FromEpoch(1704067200) + TimeSpan(5000000);
    EXPECT_EQ(FormatRoundTrip(date), "2024-01-01T00:00:00.5000000Z");
    EXPECT_EQ(FormatSortable(date), "2024-01-01T00:00:00");
    EXPECT_EQ(ParseDateTime(FormatRoundTrip(date)), date);
    EXPECT_EQ(ParseDateTime("2024-01-01"), date - 500ms);
    EXPECT_EQ(ParseDateTime("2024-01-01 02:30:00.5+02:30"), date);
    for (const char* text :
         {"", "2024-13-01", "2023-02-29", "2024-01-01T24:00", "2024-01-01x", "2024-1-1", "2024-01-01T00:00:00."}) {
        EXPECT_EQ(ParseDateTime(text), std::nullopt) << text;
    }
    EXPECT_EQ(ToOffsetDay(FromEpoch(86400)), 1);
    EXPECT_EQ(ToMillis(date), 1704067200500);
}

TEST(TimeSpan, RoundTripsTexts) {
    const std::pair<TimeSpan, const char*> cases[] = {{0s, "00:00:00"},
                                                      {5min, "00:05:00"},
                                                      {-1500ms, "-00:00:01.5000000"},
                                                      {24h + 2h + 3min + 4s, "1.02:03:04"},
                                                      {24h * 9999999 + TimeSpan(1), "9999999.00:00:00.0000001"}};
    for (const auto& [span, text] : cases) {
        EXPECT_EQ(FormatTimeSpan(span), text);
        EXPECT_EQ(ParseTimeSpan(text), span);
    }
    for (const char* text : {"", "5", "24:00:00", "00:60:00", "1.2.3", "99999999.00:00:00", "00:00:00x"}) {
        EXPECT_EQ(ParseTimeSpan(text), std::nullopt) << text;
    }
}

}  // namespace

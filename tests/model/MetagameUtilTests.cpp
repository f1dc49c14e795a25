#include "model/text/MetagameUtil.h"

#include <gtest/gtest.h>

#include <boost/json.hpp>

#include "core/util/NumberSigns.h"
#include "model/MetagamePrize.h"
#include "model/cards/attributes/AttributeDisplayers.h"
#include "platform/data/DataError.h"
#include "platform/data/JsonText.h"

using namespace Metagame;
using namespace MetagameUtil;
using namespace std::chrono_literals;

namespace {

// Localizes a duration as its number and the first letter of its unit, such as "2d".
class ShortTexts : public Localization {
public:
    std::string GetLocalizedString(const std::string& key, const std::vector<std::string>& arguments) const override {
        return (arguments.empty() ? "" : arguments[0]) + key[0];
    }
    std::string Culture() const override { return culture; }
    Marrowvale::Language SelectedLanguage() const override { return language; }
    std::string culture = "en";
    Marrowvale::Language language = Marrowvale::Language::English;
};

TEST(MetagameUtil, ShortensBigNumbers) {
    struct Case {
        int32_t number;
        const char* text;
    };
    for (const Case c : {Case{999, "999"},
                         {1000, "1K"},
                         {1550, "1.6K"},
                         {999'999, "1000K"},
                         {1'000'000, "1M"},
                         {1'234'567, "1.23M"},
                         {-2500, "-2.5K"},
                         {2'147'483'647, "2.147B"},
                         {-2'147'483'648, "-2.147B"}}) {
        EXPECT_EQ(FormatBigNumber(c.number), c.text);
    }
    Utils::SetNumberCulture("de");
    EXPECT_EQ(FormatBigNumber(1550), "1,6K");
    Utils::SetNumberCulture("fr");
    EXPECT_EQ(FormatBytes(1'234'567, SizeFormat::Bytes, 1), "1\u00A0234\u00A0567,0");
    Utils::SetNumberCulture("ar");
    EXPECT_EQ(FormatBytes(1'234'567, SizeFormat::Bytes, 1), "1,234,567.0");
    Utils::SetNumberCulture("en");
}

TEST(MetagameUtil, FormatsDurations) {
    const ShortTexts texts;
    struct Case {
        std::chrono::seconds time;
        const char *pretty, *full, *simple, *bag;
    };
    for (const Case c : {Case{90061s, "1d 1h", "1d 1h 1m 1s", "25h", "25:01:01"},
                         {3600s, "1h", "1h 0m 0s", "1h", "01:00:00"},
                         {3660s, "1h 1m", "1h 1m 0s", "1h", "01:01:00"},
                         {60s, "1m 0s", "1m 0s", "1m", "00:01:00"},
                         {59s, "59s", "59s", "59s", "00:00:59"}}) {
        EXPECT_EQ(PrettyStringFromSeconds(c.time, texts), c.pretty);
        EXPECT_EQ(PrettyStringFromSecondsFull(c.time, texts), c.full);
        EXPECT_EQ(SimplePrettyStringFromSeconds(c.time, texts), c.simple);
        EXPECT_EQ(PrettyStringFromSecondsForBagCell(c.time.count()), c.bag);
    }
}

TEST(MetagameUtil, RoundsWaitingTimesUp) {
    const ShortTexts texts;
    for (const auto& [time, text] : {std::pair{899s, "15m"},
                                     {900s, "15m"},
                                     {901s, "16m"},
                                     {60s, "1m"},
                                     {59s, "59s"},
                                     {3599s, "1h"},
                                     {3601s, "2h"}}) {
        EXPECT_EQ(TimeToWait(time, texts), text) << time.count();
    }
}

TEST(MetagameUtil, FormatsDatesInThePlayersTimeZone) {
    const ShortTexts texts;
    const char* zone = std::getenv("TZ");
    const std::string former = zone ? zone : "";
    for (const auto& [place, days] : {std::pair{"UTC0", "MAY 3 - 5"},
                                      {"CET-1", "MAY 3 - 5"},
                                      {"IST-5:30", "MAY 3 - 5"},
                                      {"JST-9", "MAY 3 - 5"},
                                      {"PST8", "MAY 2 - 5"},
                                      {"NZST-12", "MAY 3 - 6"}}) {
        setenv("TZ", place, 1);
        EXPECT_EQ(DaysFormat(*Marrowvale::ParseDateTime("2024-05-03"), *Marrowvale::ParseDateTime("2024-05-06"), texts),
                  days)
            << place;
    }
    zone ? setenv("TZ", former.c_str(), 1) : unsetenv("TZ");
    tzset();
}

TEST(MetagameUtil, FormatsDateRanges) {
    ShortTexts texts;
    const auto format = [&](const char* from, const char* to, bool year) {
        return TournamentDateFormat(*Marrowvale::ParseDateTime(from), *Marrowvale::ParseDateTime(to), year, texts);
    };
    EXPECT_EQ(format("2024-05-03", "2024-05-05", false), "MAY 3 - 5");
    EXPECT_EQ(format("2024-05-03", "2024-05-03", true), "MAY 3, 2024");
    EXPECT_EQ(format("2024-04-29", "2024-05-02", true), "APR 29 - MAY 2, 2024");
    EXPECT_EQ(format("2023-12-30", "2024-01-02", true), "DEC 30, 2023 - JAN 2, 2024");
    texts.culture = "de";
    texts.language = Marrowvale::Language::German;
    EXPECT_EQ(format("2024-12-24", "2024-12-26", false), "24. - 26. DEZ.");
    EXPECT_EQ(format("2023-12-30", "2024-01-02", true), "30. DEZ. 2023 - 2. JAN. 2024");
    texts.language = Marrowvale::Language::English;
    texts.culture = "tr";
    EXPECT_EQ(format("2024-04-29", "2024-04-29", false), "NİS 29");
}

TEST(MetagameUtil, FormatsOrdinals) {
    ShortTexts texts;
    std::string places;
    for (const int32_t place : {1, 2, 3, 4, 11, 13, 22, 101, 112}) places += FormatOrdinal(place, texts) + " ";
    EXPECT_EQ(places, "1st 2nd 3rd 4th 11th 13th 22nd 101st 112th ");
    texts.language = Marrowvale::Language::Korean;
    EXPECT_EQ(FormatOrdinal(22, texts), "22");
}

TEST(MetagameUtil, RejectsMalformedDates) {
    EXPECT_EQ(ParseStringDate("2024-05-01T12:00:00+02:00"), ParseStringDate("2024-05-01T10:00:00Z"));
    EXPECT_EQ(ParseStringDate("2024-05-01T10:00:00"), ParseStringDate("2024-05-01T10:00:00Z"));
    for (const char* text :
         {"", "2024-05-01", "2024-05-01T10:00Z", "2024-05-01 10:00:00", "2024-05-01T10:00:00.5Z", "May 1"}) {
        EXPECT_THROW(ParseStringDate(text), Platform::DataError) << text;
    }
    EXPECT_EQ(SecondsSinceStringDateWithMillis("1970-01-01T00:00:01.900Z"), 1);
}

TEST(MetagameUtil, FormatsDownloadSizes) {
    EXPECT_EQ(FormatBytesWithSuffix(1023).text, "1,023 B");
    const FormattedSize size = FormatBytesWithSuffix(3 * 1024 * 1024 / 2, 1);
    EXPECT_EQ(size.text, "1.5 MB");
    EXPECT_EQ(FormatBytes(256 * 1024, size.format, 2), "0.25");
}

TEST(AttributeDisplayers, FormatEachKindOfValue) {
    struct Case {
        const IUIAttributeDisplayer& displayer;
        float value;
        const char* text;
    };
    for (const Case& c : {Case{DisplayerOf<UISpeedDisplayFormatter>(), 2.5f, "3"},
                          {DisplayerOf<UIDistanceDisplayFormatter>(), 1.8f, "1.80m"},
                          {DisplayerOf<UIMillisecondsDisplayFormatter>(), 0.1234f, "123 ms"},
                          {DisplayerOf<UIFloatDisplayFormatter>(), 2.25f, "2.3"},
                          {DisplayerOf<UIIntegerDisplayFormatter>(), -2.7f, "-2"},
                          {DisplayerOf<UIIntegerThousandSeparatorFormatter>(), 12345.0f, "12,345"},
                          {DisplayerOf<UIPercentageDisplayFormatter>(), 0.999f, "99%"},
                          {DisplayerOf<UIPlusDisplayFormatter>(), -3.0f, "+-3"}}) {
        EXPECT_EQ(c.displayer.GetDisplayFormatted(c.value), c.text);
    }
}

TEST(MetagamePrize, ReadsItemsFromArraysAndObjects) {
    const auto read = [](const char* text) { return MetagamePrize::FromJson(Platform::Json::Parse(text).as_object()); };
    const auto list = read(R"({"reward": {"softCurrency": 5, "items": [{"itemID": "a", "quantity": 2}]}})");
    const auto byKey = read(R"({"reward": {"hardCurrency": 1, "items": {"x": {"itemId": "a", "quantity": 3},
        "y": {"itemId": "b", "quantity": 1}}}})");
    const MetagamePrize both = list.Merge(byKey);
    EXPECT_EQ(both.SoftCurrency, 5);
    EXPECT_EQ(both.HardCurrency, 1);
    EXPECT_EQ(both.Items, (std::vector<ItemPrize>{{"a", 5}, {"b", 1}}));
    EXPECT_EQ(list.Merge(list).Items, list.Items);
    EXPECT_THROW(read("{}"), Platform::DataError);
}

}  // namespace

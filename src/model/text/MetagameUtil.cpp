#include "model/text/MetagameUtil.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "core/time/GameTime.h"
#include "core/util/NumberText.h"
#include "platform/data/DataError.h"

namespace Metagame::MetagameUtil {

using Utils::FormatNumber;

namespace {

constexpr const char* SizeNames[] = {" B", " KB", " MB", " GB"};

struct DurationParts {
    int64_t days, hours, minutes, seconds;

    explicit DurationParts(TimeSpan duration) {
        const int64_t total = std::chrono::duration_cast<std::chrono::seconds>(duration).count();
        days = total / SecondsInADay;
        hours = total / 3600 % 24;
        minutes = total / 60 % 60;
        seconds = total % 60;
    }
};

using Date = std::chrono::year_month_day;

// Formats a date such as "MAY 3", or "3. MAI" in German.
class DateWords {
public:
    explicit DateWords(const Localization& texts)
        : texts(texts), isDayFirst(texts.SelectedLanguage() == Marrowvale::Language::German) {}

    std::string Day(const Date& date) const {
        return std::to_string(static_cast<unsigned>(date.day())) + (isDayFirst ? "." : "");
    }
    std::string Days(const Date& first, const Date& last) const {
        const std::string days = first.day() == last.day() ? Day(first) : Day(first) + " - " + Day(last);
        const std::string month =
            texts.ToUpperLocalized(texts.AbbreviatedMonthName(static_cast<unsigned>(last.month())));
        return isDayFirst ? days + " " + month : month + " " + days;
    }
    std::string Year(const Date& date) const {
        return (isDayFirst ? " " : ", ") + std::to_string(static_cast<int>(date.year()));
    }

private:
    const Localization& texts;
    const bool isDayFirst;
};

}  // namespace

std::string FormatBigNumber(int32_t number) {
    const double magnitude = std::abs(static_cast<double>(number));
    if (magnitude < 1e3) return std::to_string(number);
    if (magnitude < 1e6) return FormatNumber(number / 1e3, {.mostDecimals = 1, .usesLocalSeparators = true}) + "K";
    if (magnitude < 1e9) return FormatNumber(number / 1e6, {.mostDecimals = 2, .usesLocalSeparators = true}) + "M";
    return FormatNumber(number / 1e9, {.mostDecimals = 3, .usesLocalSeparators = true}) + "B";
}

std::string FormatOrdinal(int32_t value, const Localization& texts) {
    const std::string number = std::to_string(value);
    if (texts.SelectedLanguage() != Marrowvale::Language::English) return number;
    const int32_t teens = value % 100;
    if (teens >= 11 && teens <= 13) return number + "th";
    switch (value % 10) {
        case 1: return number + "st";
        case 2: return number + "nd";
        case 3: return number + "rd";
        default: return number + "th";
    }
}

FormattedSize FormatBytesWithSuffix(int64_t sizeInBytes, int decimals) {
    SizeFormat format = SizeFormat::Bytes;
    for (int64_t limit = 1024; sizeInBytes >= limit && format != SizeFormat::GBytes; limit *= 1024) {
        format = static_cast<SizeFormat>(static_cast<int>(format) + 1);
    }
    return {FormatBytes(sizeInBytes, format, decimals) + SizeNames[static_cast<int>(format)], format};
}

std::string FormatBytes(int64_t sizeInBytes, SizeFormat format, int decimals) {
    const double size = std::ldexp(static_cast<double>(sizeInBytes), -10 * static_cast<int>(format));
    return FormatNumber(size, {decimals, decimals, true});
}

std::string Days(int64_t days, const Localization& texts) {
    return texts.GetLocalizedString("day_abbreviation", {std::to_string(days)});
}
std::string Hours(int64_t hours, const Localization& texts) {
    return texts.GetLocalizedString("hour_abbreviation", {std::to_string(hours)});
}
std::string Minutes(int64_t minutes, const Localization& texts) {
    return texts.GetLocalizedString("min_abbreviation", {std::to_string(minutes)});
}
std::string Seconds(int64_t seconds, const Localization& texts) {
    return texts.GetLocalizedString("second_abbreviation", {std::to_string(seconds)});
}
std::string MinutesHint(int64_t minutes, const Localization& texts) {
    return std::to_string(minutes) + texts.GetLocalizedString("min_word");
}

std::string PrettyStringFromSeconds(TimeSpan duration, const Localization& texts) {
    const DurationParts time(duration);
    if (time.days) return Days(time.days, texts) + (time.hours ? " " + Hours(time.hours, texts) : "");
    if (time.hours) return Hours(time.hours, texts) + (time.minutes ? " " + Minutes(time.minutes, texts) : "");
    return (time.minutes ? Minutes(time.minutes, texts) + " " : "") + Seconds(time.seconds, texts);
}

std::string PrettyStringFromSecondsFull(TimeSpan duration, const Localization& texts) {
    const DurationParts time(duration);
    std::string text;
    if (time.days) text += Days(time.days, texts) + " ";
    if (time.days || time.hours) text += Hours(time.hours, texts) + " ";
    if (time.days || time.hours || time.minutes) text += Minutes(time.minutes, texts) + " ";
    return text + Seconds(time.seconds, texts);
}

std::string SimplePrettyStringFromSeconds(TimeSpan duration, const Localization& texts) {
    const DurationParts time(std::max(duration, TimeSpan{}));  // never negative, even if the server's clock is ahead
    if (const int64_t hours = time.days * 24 + time.hours) return Hours(hours, texts);
    return time.minutes ? MinutesHint(time.minutes, texts) : Seconds(time.seconds, texts);
}

std::string TimeToWait(TimeSpan duration, const Localization& texts) {
    using namespace std::chrono;
    const TimeSpan unit = duration > minutes(59) ? hours(1) : duration > seconds(59) ? minutes(1) : seconds(1);
    return SimplePrettyStringFromSeconds((duration + unit - TimeSpan(1)) / unit * unit, texts);
}

std::string PrettyStringFromSecondsForBagCell(int64_t seconds) {
    char text[40];
    std::snprintf(text, sizeof text, "%02lld:%02d:%02d", static_cast<long long>(seconds / 3600),
                  static_cast<int>(seconds / 60 % 60), static_cast<int>(seconds % 60));
    return text;
}

std::string TournamentDateFormat(DateTime start, DateTime final, bool displayYear, const Localization& texts) {
    const DateWords words(texts);
    const Date first(std::chrono::floor<std::chrono::days>(start)), last(std::chrono::floor<std::chrono::days>(final));
    const std::string year = displayYear ? words.Year(last) : "";
    if (first.month() == last.month()) return words.Days(first, last) + year;
    const std::string firstYear = displayYear && first.year() != last.year() ? words.Year(first) : "";
    return words.Days(first, first) + firstYear + " - " + words.Days(last, last) + year;
}

std::string DaysFormat(DateTime start, DateTime end, const Localization& texts, bool displayYear) {
    constexpr std::chrono::hours Morning{12};
    const auto atHome = [](DateTime time) { return DateTime(Utils::ToLocalTime(time).time_since_epoch()); };
    return TournamentDateFormat(atHome(start), std::max(atHome(start), atHome(end) - Morning), displayYear, texts);
}

DateTime ParseStringDate(const std::string& text) {
    // Reject dates without seconds and dates with fractions of a second.
    const bool isWhole = text.size() >= 19 && text[10] == 'T' && text[16] == ':' && !text.substr(19).starts_with('.');
    const auto date = isWhole ? Marrowvale::ParseDateTime(text) : std::nullopt;
    return date ? *date : throw Platform::DataError("\"" + text + "\" is not a date");
}

DateTime ParseStringDateWithMillis(const std::string& text) {
    const auto date = Marrowvale::ParseDateTime(text);
    return date ? *date : throw Platform::DataError("\"" + text + "\" is not a date");
}

int64_t SecondsToCollect(int64_t timeToCollect, const Utils::IClockUtil& clock) {
    return std::max<int64_t>(timeToCollect - clock.Now(), 0);
}

int32_t ConvertSoftCurrencyToHardCurrency(double coinsPerGem, int64_t softCurrency) {
    return static_cast<int32_t>(std::ceil(static_cast<double>(softCurrency) / coinsPerGem));
}

}  // namespace Metagame::MetagameUtil

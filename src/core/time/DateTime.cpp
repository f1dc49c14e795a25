#include "core/time/DateTime.h"

#include <cstdio>

using namespace std::chrono;

namespace Marrowvale {

namespace {

constexpr int64_t StepsASecond = TimeSpan::period::den;

// Parses a string piece by piece, from its beginning. Once a piece doesn't match, IsGood() returns false.
class Scanner {
public:
    explicit Scanner(std::string_view text) : text(text) {}

    bool Take(char c) {
        if (!text.starts_with(c)) return false;
        text.remove_prefix(1);
        return true;
    }
    void Expect(char c) { good = Take(c) && good; }
    int64_t Number(size_t leastDigits, size_t mostDigits) {
        int64_t value = 0;
        size_t digits = 0;
        while (digits < mostDigits && !text.empty() && text[0] >= '0' && text[0] <= '9') {
            value = value * 10 + (text[0] - '0');
            text.remove_prefix(1);
            ++digits;
        }
        good = good && digits >= leastDigits;
        return value;
    }
    int64_t Below(int64_t limit, size_t leastDigits = 2) {
        const int64_t value = Number(leastDigits, 2);
        good = good && value < limit;
        return value;
    }
    // Reads a decimal point and the digits after it. Returns the fraction in units of 100 nanoseconds, and ignores
    // digits after the seventh. Returns 0 if there is no point.
    int64_t Fraction() {
        if (!Take('.')) return 0;
        int64_t steps = 0, digits = 0;
        good = good && !text.empty() && text[0] >= '0' && text[0] <= '9';
        for (; !text.empty() && text[0] >= '0' && text[0] <= '9'; text.remove_prefix(1)) {
            if (digits++ < 7) steps = steps * 10 + (text[0] - '0');
        }
        for (; digits < 7; ++digits) steps *= 10;
        return steps;
    }
    bool IsAtEnd() const { return text.empty(); }
    bool IsGood() const { return good; }

private:
    std::string_view text;
    bool good = true;
};

std::string Format(DateTime date, const char* behind, int64_t fraction) {
    const auto day = floor<days>(date);
    const year_month_day ymd(day);
    const hh_mm_ss time(floor<seconds>(date - day));
    char text[64];
    std::snprintf(text, sizeof text, "%04d-%02u-%02uT%02d:%02d:%02d", static_cast<int>(ymd.year()),
                  static_cast<unsigned>(ymd.month()), static_cast<unsigned>(ymd.day()),
                  static_cast<int>(time.hours().count()), static_cast<int>(time.minutes().count()),
                  static_cast<int>(time.seconds().count()));
    char rest[16] = "";
    if (*behind) std::snprintf(rest, sizeof rest, behind, static_cast<int>(fraction));
    return std::string(text) + rest;
}

}  // namespace

DateTime DeviceUtcNow() { return floor<TimeSpan>(system_clock::now()); }

std::string FormatSortable(DateTime date) { return Format(date, "", 0); }

std::string FormatRoundTrip(DateTime date) { return Format(date, ".%07dZ", (date - floor<seconds>(date)).count()); }

std::optional<DateTime> ParseDateTime(std::string_view text) {
    Scanner scanner(text);
    const auto yearNumber = static_cast<int>(scanner.Number(4, 4));
    scanner.Expect('-');
    const auto monthNumber = static_cast<unsigned>(scanner.Number(2, 2));
    scanner.Expect('-');
    const auto dayNumber = static_cast<unsigned>(scanner.Number(2, 2));
    const year_month_day date{year(yearNumber), month(monthNumber), day(dayNumber)};
    DateTime result = sys_days(date);
    if (scanner.Take('T') || scanner.Take(' ')) {
        result += hours(scanner.Below(24));
        scanner.Expect(':');
        result += minutes(scanner.Below(60));
        if (scanner.Take(':')) {
            result += seconds(scanner.Below(60));
            result += TimeSpan(scanner.Fraction());
        }
        const bool isEast = scanner.Take('+');
        if (isEast || scanner.Take('-')) {
            minutes offset = hours(scanner.Below(24));
            scanner.Take(':');
            offset += minutes(scanner.Below(60));
            result -= isEast ? offset : -offset;
        } else {
            scanner.Take('Z');
        }
    }
    return date.ok() && scanner.IsGood() && scanner.IsAtEnd() ? std::optional(result) : std::nullopt;
}

std::string FormatTimeSpan(TimeSpan span) {
    std::string text = span.count() < 0 ? "-" : "";
    // Use an unsigned number, because the absolute value of the smallest TimeSpan doesn't fit into a signed one.
    const uint64_t steps =
        span.count() < 0 ? 0 - static_cast<uint64_t>(span.count()) : static_cast<uint64_t>(span.count());
    const uint64_t whole = steps / StepsASecond;
    if (whole >= 86400) text += std::to_string(whole / 86400) + ".";
    char rest[32];
    std::snprintf(rest, sizeof rest, "%02d:%02d:%02d", static_cast<int>(whole / 3600 % 24),
                  static_cast<int>(whole / 60 % 60), static_cast<int>(whole % 60));
    text += rest;
    if (const auto fraction = static_cast<int>(steps % StepsASecond)) {
        std::snprintf(rest, sizeof rest, ".%07d", fraction);
        text += rest;
    }
    return text;
}

std::optional<TimeSpan> ParseTimeSpan(std::string_view text) {
    Scanner scanner(text);
    const bool isNegative = scanner.Take('-');
    int64_t daysOrHours = scanner.Number(1, 8);
    TimeSpan span{};
    if (scanner.Take('.')) {
        if (daysOrHours > 10'000'000) return std::nullopt;  // reject values that could overflow 64 bits
        span = days(daysOrHours);
        daysOrHours = scanner.Below(24);
    } else if (daysOrHours >= 24) {
        return std::nullopt;
    }
    span += hours(daysOrHours);
    scanner.Expect(':');
    span += minutes(scanner.Below(60));
    scanner.Expect(':');
    span += seconds(scanner.Below(60));
    span += TimeSpan(scanner.Fraction());
    if (!scanner.IsGood() || !scanner.IsAtEnd()) return std::nullopt;
    return isNegative ? -span : span;
}

}  // namespace Marrowvale

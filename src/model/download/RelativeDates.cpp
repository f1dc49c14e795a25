#include "model/download/RelativeDates.h"

#include <boost/json.hpp>
#include <charconv>
#include <optional>

namespace Metagame {

using Marrowvale::DateTime;
using namespace std::chrono;

namespace {

std::optional<DateTime> BeginningOf(std::string_view name, DateTime now) {
    const sys_days today = floor<days>(now);
    const year_month_day date(today);
    if (name == "today") return today;
    if (name == "monday") return today - (weekday(today) - Monday);
    if (name == "month") return sys_days(date.year() / date.month() / 1);
    if (name == "nextMonth") return sys_days((date.year() / date.month() + months(1)) / 1);
    return {};
}

// Parses the offset of a relative date, such as "+4d".
std::optional<DateTime::duration> Offset(std::string_view text) {
    if (text.empty()) return DateTime::duration();
    if (text.starts_with('+')) text.remove_prefix(1);
    int count = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), count);
    const std::string_view unit = text.substr(end - text.data());
    if (error == std::errc() && unit == "d") return days(count);
    if (error == std::errc() && unit == "h") return hours(count);
    return {};
}

std::string WithDate(std::string_view text, DateTime now) {
    const size_t sign = text.find('@');
    if (sign == text.npos) return std::string(text);
    const std::string_view name = text.substr(0, sign), when = text.substr(sign + 1);
    const size_t anchorEnd = std::min(when.find_first_of("+-"), when.size());
    const auto beginning = BeginningOf(when.substr(0, anchorEnd), now);
    const auto offset = Offset(when.substr(anchorEnd));
    if (!beginning || !offset) return std::string(text);
    const std::string date = Marrowvale::FormatSortable(*beginning + *offset);
    return name.empty() ? date + "Z" : std::string(name) + "-" + date.substr(0, 10);
}

// Returns true if a field with this name contains a date. The value isn't enough to recognise dates, because IDs and
// texts can look like dates, too.
bool IsDate(std::string_view name) {
    return name.ends_with("Date") || name.ends_with("At") || name == "Starts" || name == "Ends";
}

// Converts a date to the full format, including seconds, because clients can't read any other format.
void WriteOut(boost::json::value& date) {
    const auto* text = date.if_string();
    const auto time = text ? Marrowvale::ParseDateTime(*text) : std::nullopt;
    if (time) date = boost::json::string(Marrowvale::FormatSortable(*time) + "Z");
}

}  // namespace

boost::json::value ResolveRelativeDates(const boost::json::value& json, DateTime now) {
    if (const auto* text = json.if_string()) return boost::json::string(WithDate(*text, now));
    boost::json::value dated = json;
    if (auto* object = dated.if_object()) {
        for (auto& member : *object) {
            member.value() = ResolveRelativeDates(member.value(), now);
            if (IsDate(member.key())) WriteOut(member.value());
        }
    } else if (auto* array = dated.if_array()) {
        for (auto& element : *array) element = ResolveRelativeDates(element, now);
    }
    return dated;
}

}  // namespace Metagame

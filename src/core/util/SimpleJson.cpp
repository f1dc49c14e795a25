#include "core/util/SimpleJson.h"

#include <cmath>

#include "core/util/Ascii.h"
#include "platform/data/JsonText.h"
#include "platform/data/ParseNumber.h"

using Platform::DataError;

namespace Utils::Detail {

namespace {

template <class T>
T Parse(std::string_view text) {
    text = Trimmed(text);
    if (text.starts_with('+')) text.remove_prefix(1);
    const auto number = Platform::ParseNumber<T>(text);
    if (!number) throw DataError("expected a number in range");
    return *number;
}

// Rounds a number to the nearest integer. Halves are rounded to the nearest even integer.
template <class T>
T Round(double number) {
    const double rounded = std::nearbyint(number);
    // Compare with the power of two above the largest integer, because the largest integer itself might not be
    // representable as a double.
    const double least = static_cast<double>(std::numeric_limits<T>::min());
    const double beyond = std::ldexp(1.0, std::numeric_limits<T>::digits);
    if (!(rounded >= least && rounded < beyond)) throw DataError("expected a number in range");
    return static_cast<T>(rounded);
}

}  // namespace

bool ToBool(const boost::json::value& value) {
    if (const auto* flag = value.if_bool()) return *flag;
    if (value.is_number()) return value.to_number<double>() != 0.0;
    if (const auto* text = value.if_string()) {
        const std::string lower = ToLowerAscii(Trimmed(*text));
        if (lower == "true" || lower == "false") return lower == "true";
    }
    throw DataError("expected true or false");
}

int64_t ToInteger(const boost::json::value& value, int64_t least, int64_t most) {
    int64_t number = 0;
    if (const auto* integer = value.if_int64()) {
        number = *integer;
    } else if (const auto* natural = value.if_uint64(); natural && std::in_range<int64_t>(*natural)) {
        number = static_cast<int64_t>(*natural);
    } else if (const auto* real = value.if_double()) {
        number = Round<int64_t>(*real);
    } else if (const auto* flag = value.if_bool()) {
        number = *flag;
    } else if (const auto* text = value.if_string()) {
        number = Parse<int64_t>(*text);
    } else {
        throw DataError("expected a number in range");
    }
    if (number < least || number > most) throw DataError("expected a number in range");
    return number;
}

uint64_t ToUnsigned(const boost::json::value& value) {
    if (const auto* integer = value.if_uint64()) return *integer;
    if (const auto* real = value.if_double()) return Round<uint64_t>(*real);
    if (const auto* text = value.if_string()) return Parse<uint64_t>(*text);
    return static_cast<uint64_t>(ToInteger(value, 0, std::numeric_limits<int64_t>::max()));
}

double ToDouble(const boost::json::value& value) {
    if (value.is_number()) return value.to_number<double>();
    if (const auto* flag = value.if_bool()) return *flag ? 1.0 : 0.0;
    if (const auto* text = value.if_string()) return Parse<double>(*text);
    throw DataError("expected a number");
}

std::string ToText(const boost::json::value& value) {
    if (const auto* text = value.if_string()) return std::string(*text);
    if (const auto* flag = value.if_bool()) return *flag ? "True" : "False";
    if (value.is_null()) return {};
    if (!value.is_number()) throw DataError("expected a text");
    std::string text = Platform::Json::Write(value);
    if (text.ends_with(".0")) text.resize(text.size() - 2);
    return text;
}

Marrowvale::DateTime ToDate(const boost::json::value& value) {
    const auto* text = value.if_string();
    const auto date = text ? Marrowvale::ParseDateTime(Trimmed(*text)) : std::nullopt;
    return date ? *date : throw DataError(Platform::Json::Write(value) + " is no date");
}

}  // namespace Utils::Detail

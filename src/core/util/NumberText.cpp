#include "core/util/NumberText.h"

#include <unicode/dcfmtsym.h>

#include <atomic>
#include <charconv>

#include "core/util/NumberSigns.h"

namespace Utils {

namespace {

std::atomic<bool> pointsBetweenGroups = false;  // true for 1.234,5 instead of 1,234.5

// Adds 1 to a number that is written as digits: "199" becomes "200".
void Increment(std::string& digits) {
    for (size_t i = digits.size(); i-- > 0;) {
        if (digits[i]++ != '9') return;
        digits[i] = '0';
    }
    digits.insert(digits.begin(), '1');
}

template <class T>
std::string Format(T number, const NumberFormat& format) {
    char buffer[512];
    const auto end = std::to_chars(buffer, buffer + sizeof buffer, number, std::chars_format::fixed).ptr;
    std::string_view text(buffer, end - buffer);
    const bool isNegative = text.starts_with('-');
    if (isNegative) text.remove_prefix(1);
    if (text[0] < '0' || text[0] > '9') return {buffer, end};  // the number is infinite or NaN

    const size_t point = std::min(text.find('.'), text.size());
    const auto most = static_cast<size_t>(format.mostDecimals);
    std::string digits(text.substr(0, point));
    const std::string_view decimals = text.substr(std::min(point + 1, text.size()));
    digits += decimals.substr(0, most);
    digits.append(most - std::min(most, decimals.size()), '0');
    if (decimals.size() > most && decimals[most] >= '5') Increment(digits);

    std::string whole = digits.substr(0, digits.size() - most);
    std::string fraction = digits.substr(digits.size() - most);
    while (fraction.size() > static_cast<size_t>(format.leastDecimals) && fraction.ends_with('0')) fraction.pop_back();
    const bool swapsSigns = format.usesLocalSeparators && pointsBetweenGroups;
    if (format.isGrouped) {
        for (size_t place = whole.size(); place > 3;) whole.insert(place -= 3, swapsSigns ? "." : ",");
    }
    const bool isZero = digits.find_first_not_of('0') == digits.npos;
    return (isNegative && !isZero ? "-" : "") + whole + (fraction.empty() ? "" : swapsSigns ? "," : ".") + fraction;
}

}  // namespace

void SetNumberCulture(const std::string& culture) {
    UErrorCode status = U_ZERO_ERROR;
    const icu::DecimalFormatSymbols signs(icu::Locale(culture.c_str()), status);
    pointsBetweenGroups =
        U_SUCCESS(status) && signs.getConstSymbol(icu::DecimalFormatSymbols::kGroupingSeparatorSymbol) == u'.';
}

std::string FormatNumber(double number, const NumberFormat& format) { return Format(number, format); }
std::string FormatNumber(float number, const NumberFormat& format) { return Format(number, format); }

}  // namespace Utils

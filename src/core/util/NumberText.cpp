#include "core/util/NumberText.h"

#include <unicode/dcfmtsym.h>
#include <unicode/uchar.h>

#include <atomic>
#include <charconv>

#include "core/util/NumberSigns.h"
#include "core/util/Utf16.h"

namespace Utils {

namespace {

// The separators between thousands and before decimals in the language that SetNumberCulture() selected.
std::atomic<char16_t> groupSign = u',', decimalSign = u'.';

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
    const auto sign = [&](char16_t local, char16_t usual) {
        const char16_t used = format.usesLocalSeparators ? local : usual;
        return ToUtf8({&used, 1});
    };
    if (format.isGrouped) {
        for (size_t place = whole.size(); place > 3;) whole.insert(place -= 3, sign(groupSign, u','));
    }
    const bool isZero = digits.find_first_not_of('0') == digits.npos;
    return (isNegative && !isZero ? "-" : "") + whole + (fraction.empty() ? "" : sign(decimalSign, u'.') + fraction);
}

}  // namespace

void SetNumberCulture(const std::string& culture) {
    UErrorCode status = U_ZERO_ERROR;
    // Ask for the separators that belong to the digits 0 to 9. Those of Arabic digits, for example, are different.
    const icu::DecimalFormatSymbols signs(icu::Locale((culture + "@numbers=latn").c_str()), status);
    if (U_FAILURE(status)) return;
    const char16_t group = signs.getConstSymbol(icu::DecimalFormatSymbols::kGroupingSeparatorSymbol)[0];
    groupSign = u_isUWhiteSpace(group) ? u'\u00A0' : group;  // the game's fonts don't contain the narrow French space
    decimalSign = signs.getConstSymbol(icu::DecimalFormatSymbols::kDecimalSeparatorSymbol)[0];
}

std::string FormatNumber(double number, const NumberFormat& format) { return Format(number, format); }
std::string FormatNumber(float number, const NumberFormat& format) { return Format(number, format); }

}  // namespace Utils

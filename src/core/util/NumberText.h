#pragma once

#include <string>

namespace Utils {

struct NumberFormat {
    int leastDecimals = 0;
    int mostDecimals = 0;
    bool isGrouped = false;  // adds thousands separators, such as 12,345 in English
    bool usesLocalSeparators = isGrouped;
};

// Formats a number that players will read. Halves are rounded away from zero, based on the number's decimal digits:
// 1.005 gives 1.01.
std::string FormatNumber(double number, const NumberFormat& format = {});
std::string FormatNumber(float number, const NumberFormat& format = {});

// Formats a number with exactly this many decimals.
inline std::string FormatFixed(auto number, int decimals) { return FormatNumber(number, {decimals, decimals}); }

}  // namespace Utils

#pragma once

#include <string>

namespace Utils {

struct NumberFormat {
    int leastDecimals = 0;
    int mostDecimals = 0;
    bool isGrouped = false;  // 12,345, with the signs of the player's language
    bool hasOwnSigns = isGrouped;
};

// A number as players read it. Halves are rounded away from zero, by the digits that the number is written
// with: 1.005 gives 1.01.
std::string FormatNumber(double number, const NumberFormat& format = {});
std::string FormatNumber(float number, const NumberFormat& format = {});

// With so many decimals, always.
inline std::string FormatFixed(auto number, int decimals) { return FormatNumber(number, {decimals, decimals}); }

}  // namespace Utils

#pragma once

#include <cstdint>
#include <string>

namespace Marrowvale {

class Localization;

// Format numbers for the shop, such as "12,345", or "+20%" for 0.2 with the sign "+".
std::string GroupedNumber(int64_t number);
std::string PercentText(const Localization& texts, const std::string& sign, float share);

}  // namespace Marrowvale

#pragma once

#include <cstdint>
#include <string>

namespace Marrowvale {

class Localization;

// Numbers as the shop writes them: 12,345, and 0.2 with a sign as +20%.
std::string GroupedNumber(int64_t number);
std::string PercentText(const Localization& texts, const std::string& sign, float share);

}  // namespace Marrowvale

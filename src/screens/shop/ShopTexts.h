#pragma once

#include <cstdint>
#include <string>

namespace Marrowvale {

class Localization;

// The next two functions format numbers for the shop. GroupedNumber() returns "12,345". PercentText() returns "+20%"
// for 0.2 with the sign "+".
std::string GroupedNumber(int64_t number);
std::string PercentText(const Localization& texts, const std::string& sign, float share);

}  // namespace Marrowvale

#pragma once

#include <string>
#include <string_view>

// Cleans what a player types. Lengths count UTF-16 units, so that most emoji count as two.
namespace Utils::InputUtil {

// Leaves nothing but letters and numbers.
std::string RemoveInvalidCharacters(std::string_view value);
// Leaves one space of several, and none at the front.
std::string RemoveInvalidSpaces(std::string_view value);
std::string TruncateAfterMaxSize(std::string_view value, int maxLength);
// An empty text never has.
bool HasValidLength(std::string_view value, int minLength, int maxLength);

}  // namespace Utils::InputUtil

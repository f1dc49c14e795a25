#pragma once

#include <string>
#include <string_view>

// Cleans what a player types. Lengths count UTF-16 units, so that most emoji count as two.
namespace Utils::InputUtil {

// Vowels and tones of scripts such as Hindi's and Thai's are marks. Accents, which any letter can have, are of none.
bool IsMarkOfScript(char16_t c);
// Leaves nothing but letters, with such marks, and numbers.
std::string RemoveInvalidCharacters(std::string_view value);
// Leaves one space of several, and none at the front.
std::string RemoveInvalidSpaces(std::string_view value);
std::string TruncateAfterMaxSize(std::string_view value, int maxLength);
// An empty text never has.
bool HasValidLength(std::string_view value, int minLength, int maxLength);

}  // namespace Utils::InputUtil

#pragma once

#include <string>
#include <string_view>

// Functions that clean up text that players type. Lengths are in UTF-16 units, so most emojis count as two.
namespace Utils::InputUtil {

// Returns true for combining marks that belong to a certain script, such as the vowel signs of Hindi and the tone marks
// of Thai. Returns false for accents, which can be used with letters of any script.
bool IsMarkOfScript(char16_t c);
// Removes all characters except letters, numbers, and combining marks that belong to a script.
std::string RemoveInvalidCharacters(std::string_view value);
// Removes spaces at the start, and reduces repeated spaces to one.
std::string RemoveInvalidSpaces(std::string_view value);
std::string TruncateAfterMaxSize(std::string_view value, int maxLength);
// Returns true if the text's length is within the limits. Always returns false for an empty text.
bool HasValidLength(std::string_view value, int minLength, int maxLength);

}  // namespace Utils::InputUtil

#pragma once

#include <string>
#include <string_view>

// Cleans up text that players type. Lengths are in UTF-16 units, so most emoji count as two.
namespace Utils::InputUtil {

// Returns true for marks that belong to a script, such as the vowel signs of Hindi and the tone marks of Thai. Returns
// false for accents, which can follow a letter of any script.
bool IsMarkOfScript(char16_t c);
// Keeps only letters, numbers, and the marks that a script needs.
std::string RemoveInvalidCharacters(std::string_view value);
// Removes spaces at the start, and reduces repeated spaces to one.
std::string RemoveInvalidSpaces(std::string_view value);
std::string TruncateAfterMaxSize(std::string_view value, int maxLength);
// Returns false for an empty text, whatever the limits are.
bool HasValidLength(std::string_view value, int minLength, int maxLength);

}  // namespace Utils::InputUtil

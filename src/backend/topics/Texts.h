#pragma once

#include <string>
#include <string_view>

namespace Backend {

// What players type, before others see it: without blanks around it, nor characters that nobody sees or that turn the
// text round them. Empty when it has control characters, is longer than so many characters, or is no text at all.
std::string CleanText(std::string_view text, size_t mostCharacters);

// An id such as "GB" or "avatar_12".
bool IsName(std::string_view text, size_t mostCharacters = 64);

}  // namespace Backend

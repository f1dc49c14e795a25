#pragma once

#include <string>
#include <string_view>

namespace Backend {

// Cleans up a text that other players will see. Removes spaces around it, invisible characters, and characters that
// change the direction of text. Returns an empty string if the text contains control characters, is too long, has
// nothing visible or isn't valid UTF-8.
std::string CleanText(std::string_view text, size_t mostCharacters);

// Whether the text has only characters that ids such as "GB" or "avatar_12" may contain.
bool IsName(std::string_view text, size_t mostCharacters = 64);

}  // namespace Backend

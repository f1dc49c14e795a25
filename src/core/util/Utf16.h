#pragma once

#include <string>
#include <string_view>

namespace Utils {

// Texts are stored as UTF-8, but lengths and positions in them count UTF-16 units. Invalid UTF-8 becomes U+FFFD. Half a
// surrogate pair, which may be left after cutting a text, is dropped.
std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view text);

}  // namespace Utils

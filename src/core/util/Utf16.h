#pragma once

#include <string>
#include <string_view>

namespace Utils {

// The next two functions convert strings between UTF-8 and UTF-16. Strings are stored in UTF-8, but their lengths and
// positions are counted in UTF-16. Invalid UTF-8 becomes U+FFFD. If a string was cut within a surrogate pair, the
// remaining half is dropped.
std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view text);

}  // namespace Utils

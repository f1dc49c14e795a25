#pragma once

#include <string>
#include <string_view>

namespace Utils {

// The next two functions convert between UTF-8, in which texts are stored, and UTF-16, in which their lengths and
// positions are counted. Invalid UTF-8 becomes U+FFFD. If a text was cut within a surrogate pair, the remaining half is
// dropped.
std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view text);

}  // namespace Utils

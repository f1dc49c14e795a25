#pragma once

#include <string>
#include <string_view>

namespace Utils {

// Texts are UTF-8, but lengths and positions in them count UTF-16 units. Bytes that are no UTF-8 become U+FFFD; half a
// pair, which a cut may leave, is dropped.
std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view text);

}  // namespace Utils

#include "core/util/Utf16.h"

#include <unicode/utf16.h>
#include <unicode/utf8.h>

namespace Utils {

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    const auto length = static_cast<int32_t>(text.size());
    for (int32_t at = 0; at < length;) {
        UChar32 character;
        U8_NEXT_OR_FFFD(text.data(), at, length, character);
        if (character > 0xFFFF) {
            units += {U16_LEAD(character), U16_TRAIL(character)};
        } else {
            units += static_cast<char16_t>(character);
        }
    }
    return units;
}

std::string ToUtf8(std::u16string_view units) {
    std::string text;
    const auto length = static_cast<int32_t>(units.size());
    for (int32_t at = 0; at < length;) {
        UChar32 character;
        U16_NEXT(units.data(), at, length, character);
        if (U_IS_SURROGATE(character)) continue;
        char bytes[4];
        int32_t count = 0;
        U8_APPEND_UNSAFE(bytes, count, character);
        text.append(bytes, static_cast<size_t>(count));
    }
    return text;
}

}  // namespace Utils

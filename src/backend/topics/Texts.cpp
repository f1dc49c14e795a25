#include "backend/topics/Texts.h"

#include <unicode/unistr.h>

#include <utility>

namespace Backend {

std::string CleanText(std::string_view text, size_t mostCharacters) {
    icu::UnicodeString characters = icu::UnicodeString::fromUTF8({text.data(), static_cast<int32_t>(text.size())});
    characters.trim();
    if (std::cmp_greater(characters.countChar32(), mostCharacters)) return {};
    for (int32_t i = 0; i < characters.length(); ++i) {
        const char16_t unit = characters.charAt(i);
        if (unit < 0x20 || (unit >= 0x7F && unit < 0xA0) || unit == 0xFFFD) return {};
    }
    std::string clean;
    return characters.toUTF8String(clean);
}

bool IsName(std::string_view text, size_t mostCharacters) {
    constexpr std::string_view Allowed = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_-. ";
    return text.size() <= mostCharacters && text.find_first_not_of(Allowed) == text.npos;
}

}  // namespace Backend

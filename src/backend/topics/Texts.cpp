#include "backend/topics/Texts.h"

#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include <utility>

namespace Backend {

namespace {

// Emojis and some scripts need them.
bool IsJoiner(UChar32 character) { return character == 0x200C || character == 0x200D; }

}  // namespace

std::string CleanText(std::string_view text, size_t mostCharacters) {
    icu::UnicodeString characters = icu::UnicodeString::fromUTF8({text.data(), static_cast<int32_t>(text.size())});
    characters.trim();
    icu::UnicodeString seen;
    bool isVisible = false;
    for (int32_t i = 0; i < characters.length(); i = characters.moveIndex32(i, 1)) {
        const UChar32 character = characters.char32At(i);
        if (character < 0x20 || (character >= 0x7F && character < 0xA0) || character == 0xFFFD) return {};
        if (u_charType(character) == U_FORMAT_CHAR && !IsJoiner(character)) continue;
        isVisible |= !u_isUWhiteSpace(character) && !u_hasBinaryProperty(character, UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
        seen.append(character);
    }
    seen.trim();
    if (!isVisible || std::cmp_greater(seen.countChar32(), mostCharacters)) return {};
    std::string clean;
    return seen.toUTF8String(clean);
}

bool IsName(std::string_view text, size_t mostCharacters) {
    constexpr std::string_view Allowed = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_-. ";
    return text.size() <= mostCharacters && text.find_first_not_of(Allowed) == text.npos;
}

}  // namespace Backend

#include "backend/topics/Texts.h"

#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include <utility>

namespace Backend {

namespace {

bool IsFlagLetter(UChar32 character) { return character >= 0xE0020 && character <= 0xE007F; }

// Whether an invisible character is part of a visible one. Some scripts and emoji need joiners, and flags such as
// Scotland's consist of a black flag and invisible letters.
bool BelongsToWhatIsSeen(UChar32 character, const icu::UnicodeString& before) {
    constexpr UChar32 BlackFlag = 0x1F3F4;
    if (character == 0x200C || character == 0x200D) return true;
    const UChar32 last = before.isEmpty() ? 0 : before.char32At(before.length() - 1);
    return IsFlagLetter(character) && (last == BlackFlag || IsFlagLetter(last));
}

}  // namespace

std::string CleanText(std::string_view text, size_t mostCharacters) {
    icu::UnicodeString characters = icu::UnicodeString::fromUTF8({text.data(), static_cast<int32_t>(text.size())});
    characters.trim();
    icu::UnicodeString seen;
    bool isVisible = false;
    for (int32_t i = 0; i < characters.length(); i = characters.moveIndex32(i, 1)) {
        const UChar32 character = characters.char32At(i);
        if (character < 0x20 || (character >= 0x7F && character < 0xA0) || character == 0xFFFD) return {};
        if (u_charType(character) == U_FORMAT_CHAR && !BelongsToWhatIsSeen(character, seen)) continue;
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

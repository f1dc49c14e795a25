#include "core/util/InputUtil.h"

#include <unicode/uchar.h>
#include <unicode/uscript.h>

#include "core/util/Utf16.h"

namespace Utils::InputUtil {

bool IsMarkOfScript(char16_t c) {
    UErrorCode status = U_ZERO_ERROR;
    return (U_GET_GC_MASK(c) & (U_GC_MN_MASK | U_GC_MC_MASK)) && uscript_getScript(c, &status) > USCRIPT_INHERITED;
}

std::string RemoveInvalidCharacters(std::string_view value) {
    constexpr uint32_t LettersAndNumbers = U_GC_L_MASK | U_GC_N_MASK;
    // Keep invisible joiners in Arabic and South Asian scripts, because they decide whether two letters are connected.
    const auto mayJoin = [](char16_t letter) { return letter >= 0x600 && letter < 0x1C50; };
    std::u16string kept;
    for (const char16_t c : ToUtf16(value)) {
        const bool isJoiner = u_hasBinaryProperty(c, UCHAR_JOIN_CONTROL) && !kept.empty() && mayJoin(kept.back());
        // Remove repeated combining marks, because they would be stacked and cover the player's name in the line above.
        const bool isStacked = u_charType(c) == U_NON_SPACING_MARK && kept.ends_with(c);
        if ((U_GET_GC_MASK(c) & LettersAndNumbers) || (IsMarkOfScript(c) && !isStacked) || isJoiner) kept += c;
    }
    return ToUtf8(kept);
}

std::string RemoveInvalidSpaces(std::string_view value) {
    std::u16string kept;
    for (const char16_t c : ToUtf16(value)) {
        const bool isAtFront = kept.empty() && u_isUWhiteSpace(c);
        const bool isRepeated = c == u' ' && kept.ends_with(u' ');
        if (!isAtFront && !isRepeated) kept += c;
    }
    return ToUtf8(kept);
}

std::string TruncateAfterMaxSize(std::string_view value, int maxLength) {
    return ToUtf8(ToUtf16(value).substr(0, static_cast<size_t>(std::max(maxLength, 0))));
}

bool HasValidLength(std::string_view value, int minLength, int maxLength) {
    const auto length = static_cast<int>(ToUtf16(value).size());
    return length > 0 && minLength <= length && length <= maxLength;
}

}  // namespace Utils::InputUtil

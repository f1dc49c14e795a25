#include "core/util/InputUtil.h"

#include <unicode/uchar.h>
#include <unicode/utf16.h>

#include "core/util/Utf16.h"

namespace Utils::InputUtil {

std::string RemoveInvalidCharacters(std::string_view value) {
    constexpr uint32_t LettersAndNumbers = U_GC_L_MASK | U_GC_N_MASK;
    std::u16string kept = ToUtf16(value);
    std::erase_if(kept, [](char16_t c) { return U16_IS_SURROGATE(c) || !(U_GET_GC_MASK(c) & LettersAndNumbers); });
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

#include "core/util/TextUtil.h"

#include <unicode/locid.h>
#include <unicode/regex.h>

#include <memory>
#include <stdexcept>

#include "core/util/Ascii.h"
#include "core/util/InputUtil.h"
#include "core/util/Utf16.h"
#include "platform/math/Mathf.h"

namespace Utils {

namespace {

// Without every match of a pattern.
class Remover {
public:
    Remover(const char16_t* pattern, uint32_t flags) {
        UErrorCode status = U_ZERO_ERROR;
        compiled.reset(icu::RegexPattern::compile(pattern, flags, status));
        if (U_FAILURE(status)) throw std::logic_error("a pattern is wrong");
    }
    std::string operator()(std::string_view text) const {
        UErrorCode status = U_ZERO_ERROR;
        const auto units = icu::UnicodeString::fromUTF8({text.data(), static_cast<int32_t>(text.size())});
        const std::unique_ptr<icu::RegexMatcher> matcher(compiled->matcher(units, status));
        std::string result;
        return matcher->replaceAll({}, status).toUTF8String(result);
    }

private:
    std::unique_ptr<icu::RegexPattern> compiled;
};

}  // namespace

std::string StringFormatterUtil::SanitizeDeviceName(std::string_view input) {
    static const Remover removeDevice(
        u"(’s)?('s)? ?(iPhone|iPad|iPod)( ?[0-9]?s?)?( ?Plus)?( ?touch)?( ?SE)?( ?air)?( ?mini)? ?"
        u"(d[a|o|e|i|']|od|'?u?|v[ao]n)? ?",
        UREGEX_CASE_INSENSITIVE);
    return InputUtil::TruncateAfterMaxSize(Trimmed(removeDevice(input), " "), 10);
}

std::string StringFormatterUtil::WithoutEmojis(std::string_view text) {
    // Keycaps; flags; and pictures with their skin, joined to others or not. A digit alone is no emoji.
    static const Remover removeEmojis(
        u"[#*0-9]\\uFE0F?\\u20E3|"
        u"\\p{Regional_Indicator}{2}|"
        u"[\\p{Emoji}&&[^#*0-9]][\\p{Emoji_Modifier}\\uFE0F]*[\\U000E0020-\\U000E007F]*"
        u"(\\u200D[\\p{Emoji}&&[^#*0-9]][\\p{Emoji_Modifier}\\uFE0F]*)*",
        0);
    return removeEmojis(text);
}

std::string ByteSubstring(std::string_view text, size_t startIndex, size_t byteLength) {
    if (startIndex > text.size() || byteLength > text.size() - startIndex) throw std::out_of_range("ByteSubstring");
    return ToUtf8(ToUtf16(text.substr(startIndex, byteLength)));
}

std::string ToUpper(const std::string& text, const std::string& culture) {
    std::string upper;
    return icu::UnicodeString::fromUTF8(text).toUpper(icu::Locale(culture.c_str())).toUTF8String(upper);
}

std::string ToLower(const std::string& text, const std::string& culture) {
    std::string lower;
    return icu::UnicodeString::fromUTF8(text).toLower(icu::Locale(culture.c_str())).toUTF8String(lower);
}

std::string GetRandomString(std::mt19937& random, int length) {
    constexpr std::string_view Characters = "abcdefghijklmnopqrstuvwxyz0123456789";
    std::uniform_int_distribution<size_t> draw(0, Characters.size() - 1);
    std::string text;
    for (int i = 0; i < length; ++i) text += Characters[draw(random)];
    return text;
}

std::string GetHtmlStringFromColor(const Platform::Color& color) {
    char text[8];
    const auto part = [](float value) { return std::clamp(Platform::Mathf::RoundToInt(value * 255.0f), 0, 255); };
    std::snprintf(text, sizeof text, "%02X%02X%02X", part(color.r), part(color.g), part(color.b));
    return text;
}

std::string GetRichTextColorTag(const Platform::Color& color) { return "<color=#" + GetHtmlStringFromColor(color) + ">"; }

Platform::Color GetColorFromHtmlString(std::string_view text) {
    constexpr std::string_view Digits = "0123456789abcdef";
    const size_t count = text.size() - 1;
    const bool isShort = count == 3 || count == 4;
    if (!text.starts_with('#') || (!isShort && count != 6 && count != 8)) return {0, 0, 0, 0};
    float parts[4] = {0, 0, 0, 1};
    const std::string digits = ToLowerAscii(text.substr(1));
    if (digits.find_first_not_of(Digits) != std::string::npos) return {0, 0, 0, 0};
    const size_t width = isShort ? 1 : 2;
    for (size_t i = 0; i < count / width; ++i) {
        const size_t high = Digits.find(digits[i * width]), low = Digits.find(digits[i * width + width - 1]);
        parts[i] = static_cast<float>(high * 16 + low) / 255.0f;
    }
    return {parts[0], parts[1], parts[2], parts[3]};
}

}  // namespace Utils

#include "core/util/TextUtil.h"

#include <unicode/locid.h>
#include <unicode/regex.h>
#include <unicode/ucnv.h>

#include <memory>
#include <stdexcept>

#include "core/logging/Logger.h"
#include "core/net/UniqueIdUtil.h"
#include "core/util/Ascii.h"
#include "core/util/InputUtil.h"
#include "core/util/Utf16.h"
#include "platform/math/Mathf.h"

namespace Utils {

namespace {

// Removes all matches of a pattern from a string.
class Remover {
public:
    Remover(const char16_t* pattern, uint32_t flags) {
        UErrorCode status = U_ZERO_ERROR;
        compiled.reset(icu::RegexPattern::compile(pattern, flags, status));
        if (U_FAILURE(status)) throw std::logic_error("invalid regular expression");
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
    // Matches emojis: keycaps, flags, and pictures, which can have a skin tone or be joined to others. A digit alone
    // isn't an emoji.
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

namespace {

std::string Convert(std::string_view text, const char* to, const char* from) {
    UErrorCode status = U_ZERO_ERROR;
    const auto convert = [&](char* target, int32_t room) {
        status = U_ZERO_ERROR;
        return ucnv_convert(to, from, target, room, text.data(), static_cast<int32_t>(text.size()), &status);
    };
    std::string converted(static_cast<size_t>(convert(nullptr, 0)), '\0');
    convert(converted.data(), static_cast<int32_t>(converted.size()));
    if (U_FAILURE(status)) throw std::runtime_error(std::string("a text cannot be converted from ") + from);
    return converted;
}

}  // namespace

std::string Utf16ToUtf8(std::string_view text) { return Convert(text, "UTF-8", "ISO-8859-1"); }

std::string GetKoreanEncodedString(std::string_view text) {
    return Convert(Convert(text, "ISO-8859-1", "UTF-8"), "UTF-8", "EUC-KR");
}

std::string GetKoreanEncodedUTF8(std::string_view text) {
    std::string all;
    for (int32_t i = 0; i < ucnv_countAvailable(); ++i) {
        const char* encoding = ucnv_getAvailableName(i);
        const std::string candidate = Convert(Convert(text, encoding, "UTF-8"), "UTF-8", "EUC-KR");
        Logger::LogInfo("{0}({1}) : {2}", encoding, encoding, candidate);
        all += candidate;
    }
    return all;
}

std::string Utf16ToUtf8Ansi(std::string_view text) { return ToUtf8(ToUtf16(text)); }

std::string GenerateUniqueID() {
    std::string id = UniqueIdUtil::Generate().ToString();
    std::erase(id, '-');
    return id;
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

std::string GetRichTextColorTag(const Platform::Color& color) {
    return "<color=#" + GetHtmlStringFromColor(color) + ">";
}

std::string GetRichTextColorTag(std::string_view digits) { return "<color=#" + std::string(digits) + ">"; }

Platform::Color GetColorFromHtmlString(std::string_view text) {
    static constexpr std::pair<std::string_view, std::string_view> Names[] = {
        {"red", "#ff0000"},       {"cyan", "#00ffff"},   {"blue", "#0000ff"},   {"darkblue", "#0000a0"},
        {"lightblue", "#add8e6"}, {"purple", "#800080"}, {"yellow", "#ffff00"}, {"lime", "#00ff00"},
        {"fuchsia", "#ff00ff"},   {"white", "#ffffff"},  {"silver", "#c0c0c0"}, {"grey", "#808080"},
        {"black", "#000000"},     {"orange", "#ffa500"}, {"brown", "#a52a2a"},  {"maroon", "#800000"},
        {"green", "#008000"},     {"olive", "#808000"},  {"navy", "#000080"},   {"teal", "#008080"},
        {"aqua", "#00ffff"},      {"magenta", "#ff00ff"}};
    const std::string lower = ToLowerAscii(text);
    for (const auto& [name, digits] : Names) {
        if (lower == name) return GetColorFromHtmlString(digits);
    }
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

#pragma once

#include <random>
#include <string>
#include <string_view>

#include "platform/math/Color.h"

namespace Utils {

namespace StringFormatterUtil {

// Makes a player's name of at most 10 characters out of that of his phone: "Tester's iPhone" gives "Tester".
std::string SanitizeDeviceName(std::string_view input);
std::string WithoutEmojis(std::string_view text);

}  // namespace StringFormatterUtil

// So many bytes of a text. A character that is cut at either end becomes U+FFFD.
std::string ByteSubstring(std::string_view text, size_t startIndex, size_t byteLength);

// By the rules of a language such as "tr".
std::string ToUpper(const std::string& text, const std::string& culture);
std::string ToLower(const std::string& text, const std::string& culture);

// One character for each byte of the text, with the byte's number.
std::string Utf16ToUtf8(std::string_view text);
// Puts Korean right that was read byte by byte.
std::string GetKoreanEncodedString(std::string_view text);
// Tries that with the bytes of every encoding there is, and logs each: for whoever looks for the right one.
std::string GetKoreanEncodedUTF8(std::string_view text);
// The same text, without halves of characters.
std::string Utf16ToUtf8Ansi(std::string_view text);

// Also for "0".
inline bool CheckStringEmpty(std::string_view text) { return text.empty() || text == "0"; }
// 32 small hexadecimal digits.
std::string GenerateUniqueID();

// Of small letters and digits.
std::string GetRandomString(std::mt19937& random, int length);

// The colours of rich text: "FF8000", "<color=#FF8000>".
std::string GetHtmlStringFromColor(const Platform::Color& color);
std::string GetRichTextColorTag(const Platform::Color& color);
std::string GetRichTextColorTag(std::string_view digits);
// Reads "#" and 3, 4, 6 or 8 digits, or a name such as "red"; anything else is the colour without any light.
Platform::Color GetColorFromHtmlString(std::string_view text);

}  // namespace Utils

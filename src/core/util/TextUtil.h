#pragma once

#include <random>
#include <string>
#include <string_view>

#include "platform/math/Color.h"

namespace Utils {

namespace StringFormatterUtil {

// Turns the name of a player's phone into a player name of at most 10 characters: "Tester's iPhone" gives "Tester".
std::string SanitizeDeviceName(std::string_view input);
std::string WithoutEmojis(std::string_view text);

}  // namespace StringFormatterUtil

// Returns a part of a text, with its position and length in bytes. A character that is cut in half becomes U+FFFD.
std::string ByteSubstring(std::string_view text, size_t startIndex, size_t byteLength);

// Change a text to upper or lower case by the rules of a language, such as "tr".
std::string ToUpper(const std::string& text, const std::string& culture);
std::string ToLower(const std::string& text, const std::string& culture);

// Converts from ISO-8859-1 to UTF-8, so that every byte becomes a character of its own: "é" gives "Ã©".
std::string Utf16ToUtf8(std::string_view text);
// Repairs Korean text (EUC-KR) that was read as ISO-8859-1.
std::string GetKoreanEncodedString(std::string_view text);
// Tries the repair of GetKoreanEncodedString with every available encoding instead of ISO-8859-1, and logs each result.
// This helps developers to find the right encoding.
std::string GetKoreanEncodedUTF8(std::string_view text);
// Returns the same text, with invalid UTF-8 replaced by U+FFFD.
std::string Utf16ToUtf8Ansi(std::string_view text);

inline bool CheckStringEmpty(std::string_view text) { return text.empty() || text == "0"; }
// Returns 32 lower-case hexadecimal digits.
std::string GenerateUniqueID();

// Returns random lower-case letters and digits.
std::string GetRandomString(std::mt19937& random, int length);

// Return a colour as rich text needs it, such as "FF8000" or "<color=#FF8000>".
std::string GetHtmlStringFromColor(const Platform::Color& color);
std::string GetRichTextColorTag(const Platform::Color& color);
std::string GetRichTextColorTag(std::string_view digits);
// Reads "#" with 3, 4, 6 or 8 hexadecimal digits, or a name such as "red". Returns transparent black for anything else.
Platform::Color GetColorFromHtmlString(std::string_view text);

}  // namespace Utils

#pragma once

#include <random>
#include <string>
#include <string_view>

#include "platform/math/Color.h"

namespace Utils {

namespace StringFormatterUtil {

// Makes a player name of at most 10 characters from the name of a phone: "Tester's iPhone" gives "Tester".
std::string SanitizeDeviceName(std::string_view input);
std::string WithoutEmojis(std::string_view text);

}  // namespace StringFormatterUtil

// Returns a substring. Its position and length are in bytes. If this cuts a character in half, the character is
// replaced with U+FFFD.
std::string ByteSubstring(std::string_view text, size_t startIndex, size_t byteLength);

// The next two functions convert a string to upper or lower case, using the rules of a language such as "tr".
std::string ToUpper(const std::string& text, const std::string& culture);
std::string ToLower(const std::string& text, const std::string& culture);

// Treats each byte as a character of ISO-8859-1 and converts it to UTF-8, so that "é" gives "Ã©".
std::string Utf16ToUtf8(std::string_view text);
// Repairs Korean text in the encoding EUC-KR that was wrongly read as ISO-8859-1.
std::string GetKoreanEncodedString(std::string_view text);
// A debugging aid for garbled Korean text. Repairs the text once for each encoding in which it might have been wrongly
// read, and logs all results.
std::string GetKoreanEncodedUTF8(std::string_view text);
// Returns the text with all invalid UTF-8 replaced by U+FFFD.
std::string Utf16ToUtf8Ansi(std::string_view text);

inline bool CheckStringEmpty(std::string_view text) { return text.empty() || text == "0"; }
// Returns a random id of 32 lower-case hexadecimal digits.
std::string GenerateUniqueID();

// Returns a random string of lower-case letters and digits.
std::string GetRandomString(std::mt19937& random, int length);

// The next functions return a colour in the format of rich text, such as "FF8000" or "<color=#FF8000>".
std::string GetHtmlStringFromColor(const Platform::Color& color);
std::string GetRichTextColorTag(const Platform::Color& color);
std::string GetRichTextColorTag(std::string_view digits);
// Reads "#" with 3, 4, 6 or 8 hexadecimal digits, or a name such as "red". Returns transparent black for anything else.
Platform::Color GetColorFromHtmlString(std::string_view text);

}  // namespace Utils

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

// Of small letters and digits.
std::string GetRandomString(std::mt19937& random, int length);

// The colours of rich text: "FF8000", "<color=#FF8000>".
std::string GetHtmlStringFromColor(const Platform::Color& color);
std::string GetRichTextColorTag(const Platform::Color& color);
// Reads "#" and 3, 4, 6 or 8 digits; anything else is the colour without any light.
Platform::Color GetColorFromHtmlString(std::string_view text);

}  // namespace Utils

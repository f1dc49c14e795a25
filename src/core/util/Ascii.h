#pragma once

#include <string>
#include <string_view>

namespace Utils {

// Returns the text without white space at its start and end.
constexpr std::string_view Trimmed(std::string_view text, std::string_view spaces = " \t\r\n\v\f") {
    const size_t begin = text.find_first_not_of(spaces);
    return begin == text.npos ? std::string_view() : text.substr(begin, text.find_last_not_of(spaces) + 1 - begin);
}

// Converts ASCII letters to lower case. All other characters stay as they are.
inline std::string ToLowerAscii(std::string_view text) {
    std::string lower(text);
    for (char& c : lower) c = c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c;
    return lower;
}
inline std::string ToUpperAscii(std::string_view text) {
    std::string upper(text);
    for (char& c : upper) c = c >= 'a' && c <= 'z' ? static_cast<char>(c - 32) : c;
    return upper;
}

}  // namespace Utils

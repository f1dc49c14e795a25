#pragma once

#include <charconv>
#include <optional>
#include <string_view>
#include <type_traits>

namespace Platform {

// Parses a text that consists of a single number. Returns std::nullopt if the text contains anything else, or if the
// number is out of range.
template <class Number>
std::optional<Number> ParseNumber(std::string_view text, [[maybe_unused]] int base = 10) {
    Number number{};
    const char* const end = text.data() + text.size();
    std::from_chars_result read;
    if constexpr (std::is_floating_point_v<Number>) {
        read = std::from_chars(text.data(), end, number);
    } else {
        read = std::from_chars(text.data(), end, number, base);
    }
    return read.ec == std::errc() && read.ptr == end ? std::optional(number) : std::nullopt;
}

}  // namespace Platform

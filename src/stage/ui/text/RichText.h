#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/math/Color.h"

namespace Platform {

// A part of a text in which all characters have the same format. For values that aren't set, the format of the whole
// text applies.
struct TextSpan {
    size_t end = 0;  // the index after the last character, in UTF-16 units
    bool bold = false;
    std::optional<Color> color{};
    std::optional<float> size{};  // font size

    friend bool operator==(const TextSpan&, const TextSpan&) = default;
};

// Parses texts that contain the tags <color=#FFB02E>, <color=orange>, <size=40> and <b>, which end with </color>,
// </size> and </b>. Anything else in angle brackets is shown as normal text.
namespace RichText {

struct Result {
    std::u16string text;
    std::vector<TextSpan> spans;  // sorted by position; together, they cover the whole text
};

Result Read(std::string_view marked);
Result Plain(std::string_view text);

// Escapes a text that another player has written, so that it can be inserted into a text with tags. Tags in the
// player's text are shown as normal text.
std::string Escape(std::string_view text);

}  // namespace RichText

}  // namespace Platform

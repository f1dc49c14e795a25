#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/math/Color.h"

namespace Platform {

// A part of a text that has the same format throughout. Values that aren't set are those of the whole text.
struct TextSpan {
    size_t end = 0;  // index after the last character, in UTF-16 units
    bool bold = false;
    std::optional<Color> color{};
    std::optional<float> size{};  // font size

    friend bool operator==(const TextSpan&, const TextSpan&) = default;
};

// Parses tags such as <color=#FFB02E>, <color=orange>, <size=40> and <b>, which end with </color>, </size> and </b>.
// Anything else in angle brackets is shown as normal text.
namespace RichText {

struct Result {
    std::u16string text;
    std::vector<TextSpan> spans;  // in order, covering the whole text
};

Result Read(std::string_view marked);
Result Plain(std::string_view text);

// Escapes a text that other players wrote, so that it can be inserted into a text with tags. Any tags in it are shown
// literally.
std::string Escape(std::string_view text);

}  // namespace RichText

}  // namespace Platform

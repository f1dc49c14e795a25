#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/math/Color.h"

namespace Platform {

// How a stretch of a text differs from the rest of it.
struct TextSpan {
    size_t end = 0;  // the index behind it, in 16-bit units
    bool bold = false;
    std::optional<Color> color{};
    std::optional<float> size{};  // font size

    friend bool operator==(const TextSpan&, const TextSpan&) = default;
};

// Texts with marks such as <color=#FFB02E>, <color=orange>, <size=40> and <b>, each ended by </color>, </size>, </b>.
// What is no such mark is shown as it stands.
namespace RichText {

struct Result {
    std::u16string text;
    std::vector<TextSpan> spans;  // one after another, over the whole text
};

Result Read(std::string_view marked);
Result Plain(std::string_view text);

// For texts of other people within a marked text: shown as they stand, whatever marks they hold.
std::string Escape(std::string_view text);

}  // namespace RichText

}  // namespace Platform

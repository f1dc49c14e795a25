#pragma once

#include <algorithm>
#include <string_view>

namespace Marrowvale::UI {

// How long a text has to be there before it goes by itself, in seconds.
inline float SecondsToRead(std::string_view text) {
    constexpr float Least = 2.0f, PerLetter = 0.06f;
    const auto letters = std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; });
    return std::max(Least, PerLetter * static_cast<float>(letters));
}

}  // namespace Marrowvale::UI

#pragma once

#include <algorithm>
#include <string_view>

namespace Marrowvale::UI {

// Returns how many seconds a text should stay on the screen so that players have time to read it.
inline float SecondsToRead(std::string_view text, float perLetter = 0.06f) {
    constexpr float Least = 2.0f;
    const auto letters = std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; });
    return std::max(Least, perLetter * static_cast<float>(letters));
}

}  // namespace Marrowvale::UI

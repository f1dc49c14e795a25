#pragma once

#include <string>

namespace Marrowvale {

// Whether the back-end could not cancel a search since it knows of none any more.
inline bool IsSearchGone(const std::string& code) {
    return code.find("404") != code.npos && code.find("400") == code.npos;
}

}  // namespace Marrowvale

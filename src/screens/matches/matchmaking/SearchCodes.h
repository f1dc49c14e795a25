#pragma once

#include <string>

#include "core/net/PitayaCodes.h"

namespace Marrowvale {

// Whether the back-end could not cancel a search since it knows of none any more.
inline bool IsSearchGone(const std::string& code) {
    return Server::PitayaCodes::Is(code, 404) && !Server::PitayaCodes::Is(code, 400);
}

}  // namespace Marrowvale

#pragma once

#include <string>

#include "core/net/PitayaCodes.h"

namespace Marrowvale {

// Returns whether cancelling a search failed because the back-end no longer knows of it.
inline bool IsSearchGone(const std::string& code) {
    return Server::PitayaCodes::Is(code, 404) && !Server::PitayaCodes::Is(code, 400);
}

}  // namespace Marrowvale

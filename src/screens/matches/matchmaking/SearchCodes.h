#pragma once

#include <string>

#include "core/net/PitayaCodes.h"

namespace Marrowvale {

// Returns whether this error code means that a search couldn't be cancelled because the back-end no longer knows the
// search.
inline bool IsSearchGone(const std::string& code) {
    return Server::PitayaCodes::Is(code, 404) && !Server::PitayaCodes::Is(code, 400);
}

}  // namespace Marrowvale

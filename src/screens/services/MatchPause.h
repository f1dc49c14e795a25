#pragma once

#include <optional>
#include <string>

#include "screens/ScreenServices.h"

namespace Marrowvale {

// Returns how long the player must still wait for the next match, such as "15 min", because they have missed one.
// Returns nothing if they may play now.
std::optional<std::string> MatchPause(const ScreenServices& services);

}  // namespace Marrowvale

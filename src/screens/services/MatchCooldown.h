#pragma once

#include <optional>
#include <string>

#include "screens/ScreenServices.h"

namespace Marrowvale {

// Returns how long a player who has missed a match must wait for the next one, such as "15 min". Returns nothing if the
// player can play now.
std::optional<std::string> RemainingMatchCooldown(const ScreenServices& services);

}  // namespace Marrowvale

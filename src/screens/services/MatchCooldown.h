#pragma once

#include <optional>
#include <string>

#include "screens/ScreenServices.h"

namespace Marrowvale {

// Returns how long the player must wait for their next match because they have missed one, such as "15 min". Returns
// nothing if they can play now.
std::optional<std::string> RemainingMatchCooldown(const ScreenServices& services);

}  // namespace Marrowvale

#pragma once

#include <optional>
#include <string>

#include "screens/ScreenServices.h"

namespace Marrowvale {

// Players who have missed a match must wait before the next one. Returns how long the player must still wait, such as
// "15 min". Returns nothing if they can play now.
std::optional<std::string> RemainingMatchCooldown(const ScreenServices& services);

}  // namespace Marrowvale

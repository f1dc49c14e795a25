#pragma once

#include <optional>
#include <string>

#include "screens/ScreenServices.h"

namespace Marrowvale {

// How long somebody still has to wait for a match who has let others wait: "15 min". Nothing for anybody else.
std::optional<std::string> MatchPause(const ScreenServices& services);

}  // namespace Marrowvale

#pragma once

#include <string>

namespace Platform {
class Engine;
}

namespace Marrowvale::UI {

// What the player can read now, for scripts and tests: the views from the lowest to the uppermost, each with its texts;
// those of buttons stand in [].
std::string DescribeScreens(Platform::Engine& engine);

}  // namespace Marrowvale::UI

#pragma once

#include <functional>

namespace Platform {
class SceneObject;
}

namespace Marrowvale {

namespace UI {
class View;
}

// Returns a function that opens the popup about a bad connection over all screens. A ConnectionMonitor calls it while a
// server doesn't answer.
std::function<Platform::SceneObject&()> BadConnectionPopup(UI::View& window);

}  // namespace Marrowvale

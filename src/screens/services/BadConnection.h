#pragma once

#include <functional>

namespace Platform {
class SceneObject;
}

namespace Marrowvale {

namespace UI {
class View;
}

// Returns a function that opens the "bad connection" popup on top of all screens. A ConnectionMonitor calls this
// function while a server doesn't respond.
std::function<Platform::SceneObject&()> BadConnectionPopup(UI::View& window);

}  // namespace Marrowvale

#pragma once

#include <functional>

namespace Platform {
class SceneObject;
}

namespace Marrowvale {

namespace UI {
class View;
}

// What a ConnectionMonitor shows over all screens while a server does not answer.
std::function<Platform::SceneObject&()> BadConnectionPopup(UI::View& window);

}  // namespace Marrowvale

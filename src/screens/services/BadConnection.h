#pragma once

#include <functional>

namespace Platform {
class SceneObject;
}

namespace Marrowvale {

struct ScreenServices;

// What a ConnectionMonitor shows over all screens while a server does not answer.
std::function<Platform::SceneObject&()> BadConnectionPopup(const ScreenServices& services);

}  // namespace Marrowvale

#pragma once

#include <vector>

#include "platform/input/Touch.h"

namespace Gameplay {

// The glass under the player's fingers. The mouse counts as a finger. A window may change its size, and go to another
// screen, at any time.
class ITouchScreen {
public:
    virtual ~ITouchScreen() = default;

    // In pixels, which positions count from the lower left corner.
    virtual Platform::Vector2 Size() const = 0;
    // Dots an inch.
    virtual float Dpi() const = 0;
    // The fingers of this frame.
    virtual const std::vector<Platform::Touch>& Touches() const = 0;
    // Whether something of the interface lies there that takes the touch for itself.
    virtual bool IsInterface(Platform::Vector2 position) const = 0;
};

}  // namespace Gameplay

#pragma once

#include <vector>

#include "platform/input/Touch.h"

namespace Gameplay {

// The player's touch screen. The mouse counts as a finger. Size and DPI may change at any time, because players can
// resize the window or move it to another screen.
class ITouchScreen {
public:
    virtual ~ITouchScreen() = default;

    // In pixels. Positions are measured from the lower left corner.
    virtual Platform::Vector2 Size() const = 0;
    // Dots per inch.
    virtual float Dpi() const = 0;
    // The fingers that touch the screen in this frame.
    virtual const std::vector<Platform::Touch>& Touches() const = 0;
    // Returns true if an element of the user interface handles touches at this position.
    virtual bool IsInterface(Platform::Vector2 position) const = 0;
};

}  // namespace Gameplay

#pragma once

#include <vector>

#include "platform/input/Touch.h"

namespace Gameplay {

// The player's touch screen. The mouse counts as a finger. The size and the DPI can change at any time, because players
// can resize the window or move it to another screen.
class ITouchScreen {
public:
    virtual ~ITouchScreen() = default;

    // The size in pixels. All positions are measured from the lower left corner.
    virtual Platform::Vector2 Size() const = 0;
    // The resolution in dots per inch.
    virtual float Dpi() const = 0;
    // The fingers that are touching the screen in this frame.
    virtual const std::vector<Platform::Touch>& Touches() const = 0;
    // Returns true if a button or another element of the user interface is at this position.
    virtual bool IsInterface(Platform::Vector2 position) const = 0;
};

}  // namespace Gameplay

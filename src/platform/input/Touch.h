#pragma once

#include "platform/math/Vector2.h"

namespace Platform {

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

// The state of one finger in one frame. Positions are in pixels from the lower left corner of the screen.
struct Touch {
    int fingerId = 0;
    TouchPhase phase = TouchPhase::Began;
    Vector2 position;
    Vector2 deltaPosition;
    float deltaTime = 0.0f;  // seconds since the last update of this touch
};

}  // namespace Platform

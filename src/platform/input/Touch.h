#pragma once

#include "platform/math/Vector2.h"

namespace Platform {

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

// One finger in one frame. Positions are pixels from the lower left corner of the screen.
struct Touch {
    int fingerId = 0;
    TouchPhase phase = TouchPhase::Began;
    Vector2 position;
    Vector2 deltaPosition;
    float deltaTime = 0.0f;  // since the finger's touch of the frame before
};

}  // namespace Platform

#pragma once

#include "platform/math/Vector2.h"
#include "platform/scene/Behaviour.h"

namespace Platform {

// Determines the size of a canvas unit in screen pixels. To do so, compares the screen with the reference size, for
// which the canvas was designed.
class CanvasScaler : public Behaviour {
public:
    enum class Match {
        Phone,          // scales by the width, but treats screens wider than 9:16 as 9:16
        WidthOrHeight,  // scales by the width and the height, depending on heightWeight
        Expand,         // makes the canvas at least as large as the reference size
        Shrink          // makes the canvas at most as large as the reference size
    };

    Vector2 referenceSize{1125.0f, 2436.0f};
    Match match = Match::Phone;
    float heightWeight = 0.0f;  // 0: scale only by the width; 1: only by the height

    virtual float ScaleFactor(Vector2 screen) const;
};

}  // namespace Platform

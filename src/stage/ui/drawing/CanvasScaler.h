#pragma once

#include "platform/math/Vector2.h"
#include "platform/scene/Behaviour.h"

namespace Platform {

// Determines how many screen pixels a canvas unit has. Screens are designed for the reference size.
class CanvasScaler : public Behaviour {
public:
    enum class Match {
        Phone,          // by the width; a screen wider than 9:16 counts as 9:16
        WidthOrHeight,  // between both scales, by heightWeight
        Expand,         // the canvas is at least as large as the reference size
        Shrink          // the canvas is at most as large as the reference size
    };

    Vector2 referenceSize{1125.0f, 2436.0f};
    Match match = Match::Phone;
    float heightWeight = 0.0f;  // 0 scales by the width, 1 by the height

    virtual float ScaleFactor(Vector2 screen) const;
};

}  // namespace Platform

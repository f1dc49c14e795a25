#pragma once

#include "platform/math/Vector2.h"
#include "platform/scene/Behaviour.h"

namespace Platform {

// Decides how many pixels of the screen a unit of the canvas is. Screens are made for the reference size.
class CanvasScaler : public Behaviour {
public:
    enum class Match {
        Phone,          // by the width; on screens wider than 9:16 as on a phone of their height
        WidthOrHeight,  // between both, by the weight
        Expand,         // never smaller than the reference size
        Shrink          // never larger
    };

    Vector2 referenceSize{1125.0f, 2436.0f};
    Match match = Match::Phone;
    float heightWeight = 0.0f;  // 0: the width decides, 1: the height

    virtual float ScaleFactor(Vector2 screen) const;
};

}  // namespace Platform

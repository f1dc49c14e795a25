#pragma once

#include "platform/math/AnimationCurve.h"

namespace Platform {

enum class Ease {
    Linear,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InExpo,
    OutExpo,
    InCirc,
    OutCirc,
    InBack,
    OutBack,
};

// Controls the speed of an animation over its duration. Maps its progress from 0 to 1; some functions leave this range
// in between.
class Easing {
public:
    static constexpr Ease Default = Ease::OutQuad;

    Easing(Ease ease = Default, float overshoot = 1.70158f) : ease(ease), overshoot(overshoot) {}
    Easing(AnimationCurve curve) : ease(Ease::Linear), overshoot(0.0f), curve(std::move(curve)) {}

    float operator()(float progress) const;

private:
    Ease ease;
    float overshoot;
    AnimationCurve curve;  // replaces the ease if it has keys
};

}  // namespace Platform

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

// Controls the speed of an animation over its duration, by mapping its progress from 0 to 1 to another value. Some
// easings overshoot, so that the new value is temporarily below 0 or above 1.
class Easing {
public:
    static constexpr Ease Default = Ease::OutQuad;

    Easing(Ease ease = Default, float overshoot = 1.70158f) : ease(ease), overshoot(overshoot) {}
    Easing(AnimationCurve curve) : ease(Ease::Linear), overshoot(0.0f), curve(std::move(curve)) {}

    float operator()(float progress) const;

private:
    Ease ease;
    float overshoot;
    AnimationCurve curve;  // if it has keys, used instead of the ease
};

}  // namespace Platform

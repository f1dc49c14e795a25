/*
 * Maps progress to an eased value, from the curve if it has keys and otherwise from a formula. The
 * Out variants are the In ones turned round: 1 minus the value for what is left.
 */
#include "platform/tween/Easing.h"

#include <cmath>

namespace Platform {

float Easing::operator()(float t) const {
    if (!curve.Keys().empty()) return curve.Evaluate(t);

    const float left = 1.0f - t;
    const auto power = [](float base, int exponent) {
        float result = base;
        while (--exponent > 0) result *= base;
        return result;
    };
    const auto inOut = [&](int exponent) {
        // With exponent 2, 0.25 gives 0.5 * 0.5 * 0.5 = 0.125, and 0.75 gives 1 - 0.125 = 0.875.
        return t < 0.5f ? 0.5f * power(2.0f * t, exponent) : 1.0f - 0.5f * power(2.0f * left, exponent);
    };
    switch (ease) {
        case Ease::Linear: return t;
        case Ease::InQuad: return power(t, 2);
        case Ease::OutQuad: return 1.0f - power(left, 2);
        case Ease::InOutQuad: return inOut(2);
        case Ease::InCubic: return power(t, 3);
        case Ease::OutCubic: return 1.0f - power(left, 3);
        case Ease::InOutCubic: return inOut(3);
        case Ease::InQuart: return power(t, 4);
        case Ease::OutQuart: return 1.0f - power(left, 4);
        case Ease::InOutQuart: return inOut(4);
        // The formula gives about 0.001 at 0, so the start is set exactly.
        case Ease::InExpo: return t <= 0.0f ? 0.0f : std::exp2(-10.0f * left);
        case Ease::OutExpo: return t >= 1.0f ? 1.0f : 1.0f - std::exp2(-10.0f * t);
        case Ease::InCirc: return 1.0f - std::sqrt(1.0f - t * t);
        case Ease::OutCirc: return std::sqrt(1.0f - left * left);
        // Below 0 at first: with overshoot 1.70158, 0.5 gives about -0.088.
        case Ease::InBack: return t * t * ((overshoot + 1.0f) * t - overshoot);
        case Ease::OutBack: return 1.0f - left * left * ((overshoot + 1.0f) * left - overshoot);
    }
    return t;
}

}  // namespace Platform

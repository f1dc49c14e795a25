#include "platform/math/AnimationCurve.h"

#include <algorithm>
#include <cmath>

namespace Platform {

AnimationCurve::AnimationCurve(std::vector<Key> unordered) : keys(std::move(unordered)) {
    std::ranges::stable_sort(keys, {}, &Key::time);
}

AnimationCurve AnimationCurve::Linear(const std::vector<Key>& points) {
    AnimationCurve curve(points);
    for (size_t i = 0; i + 1 < curve.keys.size(); ++i) {
        Key& from = curve.keys[i];
        Key& to = curve.keys[i + 1];
        const float slope = to.time > from.time ? (to.value - from.value) / (to.time - from.time) : 0.0f;
        from.outTangent = slope;
        to.inTangent = slope;
    }
    return curve;
}

float AnimationCurve::Evaluate(float time) const {
    if (keys.empty()) return 0.0f;
    const auto after = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (after == keys.begin() || std::isnan(time)) return keys.front().value;
    if (after == keys.end()) return keys.back().value;

    const Key& from = *(after - 1);
    const Key& to = *after;
    if (std::isinf(from.outTangent) || std::isinf(to.inTangent)) return from.value;
    const float span = to.time - from.time;
    const float t = (time - from.time) / span;
    const float t2 = t * t;
    const float t3 = t2 * t;
    return (2.0f * t3 - 3.0f * t2 + 1.0f) * from.value + (t3 - 2.0f * t2 + t) * span * from.outTangent +
           (3.0f * t2 - 2.0f * t3) * to.value + (t3 - t2) * span * to.inTangent;
}

}  // namespace Platform

#pragma once

#include <vector>

namespace Platform {

// A curve through keys: cubic between two of them, level before the first and after the last.
class AnimationCurve {
public:
    struct Key {
        float time = 0.0f;
        float value = 0.0f;
        float inTangent = 0.0f;  // slopes; an infinite one makes a step
        float outTangent = 0.0f;
        friend bool operator==(const Key&, const Key&) = default;
    };

    AnimationCurve() = default;
    // The keys are put into the order of their times.
    explicit AnimationCurve(std::vector<Key> keys);
    // Through the points in straight lines.
    static AnimationCurve Linear(const std::vector<Key>& points);

    float Evaluate(float time) const;
    const std::vector<Key>& Keys() const { return keys; }

    friend bool operator==(const AnimationCurve&, const AnimationCurve&) = default;

private:
    std::vector<Key> keys;
};

}  // namespace Platform

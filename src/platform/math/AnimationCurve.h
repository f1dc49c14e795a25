#pragma once

#include <vector>

namespace Platform {

// A curve through a list of keys. It's cubic between two keys, and constant before the first key and after the last
// one.
class AnimationCurve {
public:
    struct Key {
        float time = 0.0f;
        float value = 0.0f;
        float inTangent = 0.0f;  // slope before this key, and outTangent after it; infinity makes a step
        float outTangent = 0.0f;
        friend bool operator==(const Key&, const Key&) = default;
    };

    AnimationCurve() = default;
    // The keys may be in any order.
    explicit AnimationCurve(std::vector<Key> keys);
    // Connects the points with straight lines.
    static AnimationCurve Linear(const std::vector<Key>& points);

    float Evaluate(float time) const;
    const std::vector<Key>& Keys() const { return keys; }

    friend bool operator==(const AnimationCurve&, const AnimationCurve&) = default;

private:
    std::vector<Key> keys;
};

}  // namespace Platform

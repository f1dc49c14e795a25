#pragma once

#include <functional>
#include <random>

#include "platform/math/Mathf.h"
#include "platform/math/Vector2.h"

namespace Platform {

// Draws that no other machine has to make alike. All of them come from one source of values in 0 to 1, both ends
// included, which a test can script.
class UniformRandom {
public:
    explicit UniformRandom(std::function<float()> source) : source(std::move(source)) {}
    // The generator must outlive this.
    explicit UniformRandom(std::mt19937& generator)
        : source([&generator] { return std::uniform_real_distribution<float>(0.0f, 1.0f)(generator); }) {}

    float Value() { return source(); }
    float Range(float from, float to) { return from + (to - from) * Value(); }
    // From 0 up to, not including, the count.
    int Index(int count) { return std::min(Mathf::TruncateToInt(Value() * static_cast<float>(count)), count - 1); }
    // Evenly over the disc's area.
    Vector2 InsideUnitCircle() {
        const float angle = Range(0.0f, 2.0f * Mathf::Pi);
        const float radius = std::sqrt(Value());
        return {std::cos(angle) * radius, std::sin(angle) * radius};
    }

private:
    std::function<float()> source;
};

}  // namespace Platform

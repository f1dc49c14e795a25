#pragma once

#include <functional>
#include <random>

#include "platform/math/Mathf.h"
#include "platform/math/Vector2.h"

namespace Platform {

// Generates random numbers that needn't be the same on other machines. All of them are derived from a single source,
// which returns values from 0 to 1, both included. Tests can replace the source.
class UniformRandom {
public:
    explicit UniformRandom(std::function<float()> source) : source(std::move(source)) {}
    // The generator must outlive this object.
    explicit UniformRandom(std::mt19937& generator)
        : source([&generator] { return std::uniform_real_distribution<float>(0.0f, 1.0f)(generator); }) {}

    float Value() { return source(); }
    float Range(float from, float to) { return from + (to - from) * Value(); }
    // Returns a random index from 0 to count - 1.
    int Index(int count) { return std::min(Mathf::TruncateToInt(Value() * static_cast<float>(count)), count - 1); }
    // Returns a random point inside a circle with a radius of 1. The points are evenly distributed over the circle's
    // area.
    Vector2 InsideUnitCircle() {
        const float angle = Range(0.0f, 2.0f * Mathf::Pi);
        const float radius = std::sqrt(Value());
        return {std::cos(angle) * radius, std::sin(angle) * radius};
    }

private:
    std::function<float()> source;
};

}  // namespace Platform

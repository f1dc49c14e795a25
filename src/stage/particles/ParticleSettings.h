#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"
#include "platform/math/AnimationCurve.h"
#include "platform/math/Gradient.h"

namespace Platform {

// A range from which a value is picked at random.
struct ParticleRange {
    float min = 0.0f;
    float max = 0.0f;

    FIELDS(min, max)
};

// Describes one kind of particle, in particles/NAME.json. Uses metres and seconds, and colours as [r, g, b, a].
struct ParticleSettings {
    std::optional<std::string> texture;  // a soft dot by default
    std::optional<float> hollow;         // makes the dot a ring: the share of it that is empty
    std::optional<bool> additive;
    std::optional<bool> loop;  // emits until it is stopped
    float duration = 1.0f;     // of the emission, unless it loops
    float rate = 0.0f;         // particles per second
    int burst = 0;             // particles that are emitted together at the start
    ParticleRange life{1.0f, 1.0f};
    ParticleRange speed;
    ParticleRange size{0.1f, 0.1f};
    float spread = 0.0f;  // in degrees from the object's forward direction; 180 for all directions
    float radius = 0.0f;  // of the sphere in which particles start
    float gravity = 0.0f;
    float drag = 0.0f;
    std::optional<ParticleRange> spin;  // degrees per second
    std::optional<AnimationCurve> sizeOverLife;
    std::vector<std::vector<float>> colors;  // at equal intervals over a particle's life

    FIELDS(texture, hollow, additive, loop, duration, rate, burst, life, speed, size, spread, radius, gravity, drag,
           spin, sizeOverLife, colors)

    void OnLoaded();

    Gradient color;
};

}  // namespace Platform

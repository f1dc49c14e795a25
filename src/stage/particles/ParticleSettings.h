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

// Describes one kind of particle. It is read from the file particles/NAME.json. Units are metres and seconds, and
// colours are written as [r, g, b, a].
struct ParticleSettings {
    std::optional<std::string> texture;  // if missing, particles are soft dots
    std::optional<float> hollow;         // turns the dots into rings: how much of the radius is empty, from 0 to 1
    std::optional<bool> additive;
    std::optional<bool> loop;  // if true, particles are emitted until Stop is called
    float duration = 1.0f;     // how long particles are emitted, unless `loop` is set
    float rate = 0.0f;         // particles per second
    int burst = 0;             // how many particles are emitted at once at the start
    ParticleRange life{1.0f, 1.0f};
    ParticleRange speed;
    ParticleRange size{0.1f, 0.1f};
    float spread = 0.0f;  // the largest angle to the object's forward direction, in degrees; 180 for all directions
    float radius = 0.0f;  // radius of the sphere in which particles start
    float gravity = 0.0f;
    float drag = 0.0f;
    std::optional<ParticleRange> spin;  // in degrees per second
    std::optional<AnimationCurve> sizeOverLife;
    std::vector<std::vector<float>> colors;  // the colours during a particle's life, at equal intervals

    FIELDS(texture, hollow, additive, loop, duration, rate, burst, life, speed, size, spread, radius, gravity, drag,
           spin, sizeOverLife, colors)

    void OnLoaded();

    Gradient color;
};

}  // namespace Platform

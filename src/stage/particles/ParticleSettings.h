#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"
#include "platform/math/AnimationCurve.h"
#include "platform/math/Gradient.h"

namespace Platform {

// A value that chance picks between two.
struct ParticleRange {
    float min = 0.0f;
    float max = 0.0f;

    FIELDS(min, max)
};

// How a kind of particles comes, flies and goes: particles/NAME.json. Metres and seconds; colours as [r, g, b, a].
struct ParticleSettings {
    std::optional<std::string> texture;  // none: a soft dot
    std::optional<float> hollow;         // makes a ring of the dot: the share of it that is empty
    std::optional<bool> additive;
    std::optional<bool> loop;  // it goes on until it is stopped
    float duration = 1.0f;     // of the emission
    float rate = 0.0f;         // particles a second
    int burst = 0;             // at once, when it starts
    ParticleRange life{1.0f, 1.0f};
    ParticleRange speed;
    ParticleRange size{0.1f, 0.1f};
    float spread = 0.0f;  // degrees around the object's forward direction; 180 for all of them
    float radius = 0.0f;  // of the ball in which they begin
    float gravity = 0.0f;
    float drag = 0.0f;
    std::optional<ParticleRange> spin;  // degrees a second
    std::optional<AnimationCurve> sizeOverLife;
    std::vector<std::vector<float>> colors;  // even steps through a particle's life

    FIELDS(texture, hollow, additive, loop, duration, rate, burst, life, speed, size, spread, radius, gravity, drag,
           spin, sizeOverLife, colors)

    void OnLoaded();

    Gradient color;
};

}  // namespace Platform

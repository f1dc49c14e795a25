#pragma once

#include <vector>

#include "platform/math/Color.h"

namespace Platform {

// A colour that changes between the times 0 and 1. The colour and its alpha have separate keys.
class Gradient {
public:
    struct ColorKey {
        float time = 0.0f;
        Color color;  // its alpha is ignored; see AlphaKey
        friend bool operator==(const ColorKey&, const ColorKey&) = default;
    };
    struct AlphaKey {
        float time = 0.0f;
        float alpha = 1.0f;
        friend bool operator==(const AlphaKey&, const AlphaKey&) = default;
    };

    Gradient() : Gradient(Color::White, Color::White) {}
    Gradient(Color from, Color to) : Gradient({{0.0f, from}, {1.0f, to}}, {{0.0f, from.a}, {1.0f, to.a}}) {}
    Gradient(std::vector<ColorKey> colors, std::vector<AlphaKey> alphas);

    // Colors and Alphas return the keys in the order of their times.
    const std::vector<ColorKey>& Colors() const { return colors; }
    const std::vector<AlphaKey>& Alphas() const { return alphas; }

    Color Evaluate(float time) const;

    friend bool operator==(const Gradient&, const Gradient&) = default;

private:
    std::vector<ColorKey> colors;
    std::vector<AlphaKey> alphas;
};

}  // namespace Platform

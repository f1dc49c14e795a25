#pragma once

#include "platform/math/Color.h"

namespace Platform {

// A vertical colour gradient with two optional overlays. `light` is strongest at the top and fades out towards the
// bottom. `shade` is strongest at the bottom and fades out towards the top.
struct ColorFlow {
    Color upper = Color::White, lower = Color::White;
    Color light = Color::Clear, shade = Color::Clear;

    bool IsEven() const { return upper == lower && light.a == 0.0f && shade.a == 0.0f; }
    // Returns the colour at a height between 0 (bottom) and 1 (top).
    Color At(float height) const {
        height = Mathf::Clamp01(height);
        Color color = LerpUnclamped(lower, upper, height);
        if (light.a > 0.0f) color = Over(light.WithAlpha(light.a * height), color);
        if (shade.a > 0.0f) color = Over(shade.WithAlpha(shade.a * (1.0f - height)), color);
        return color;
    }

    friend bool operator==(const ColorFlow&, const ColorFlow&) = default;

private:
    static Color Over(Color front, Color back) {
        const float behind = back.a * (1.0f - front.a), all = front.a + behind;
        if (all <= 0.0f) return back;
        return ((front * front.a + back * behind) * (1.0f / all)).WithAlpha(all);
    }
};

}  // namespace Platform

#pragma once

#include <cstdint>

#include "platform/math/Mathf.h"

namespace Platform {

struct Color {
    float r = 0.0f;
    float g = 0.0f;
    float b = 0.0f;
    float a = 1.0f;

    static const Color White, Black, Clear;

    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    friend constexpr bool operator==(const Color&, const Color&) = default;
};

inline constexpr Color Color::White{1, 1, 1, 1};
inline constexpr Color Color::Black{0, 0, 0, 1};
inline constexpr Color Color::Clear{0, 0, 0, 0};

constexpr Color operator+(Color a, Color b) { return {a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a}; }
constexpr Color operator-(Color a, Color b) { return {a.r - b.r, a.g - b.g, a.b - b.b, a.a - b.a}; }
constexpr Color operator*(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
constexpr Color operator*(Color a, float s) { return {a.r * s, a.g * s, a.b * s, a.a * s}; }
constexpr Color LerpUnclamped(Color a, Color b, float t) { return a + (b - a) * t; }
inline Color Lerp(Color a, Color b, float t) { return LerpUnclamped(a, b, Mathf::Clamp01(t)); }

// A colour with 8 bits per channel, as in vertices and images.
struct Color32 {
    uint8_t r = 0;
    uint8_t g = 0;
    uint8_t b = 0;
    uint8_t a = 255;

    constexpr Color32() = default;
    constexpr Color32(uint8_t r, uint8_t g, uint8_t b, uint8_t a = 255) : r(r), g(g), b(b), a(a) {}
    Color32(Color color) : r(ToByte(color.r)), g(ToByte(color.g)), b(ToByte(color.b)), a(ToByte(color.a)) {}
    operator Color() const { return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f}; }

    friend constexpr bool operator==(const Color32&, const Color32&) = default;

private:
    static uint8_t ToByte(float value) {
        return static_cast<uint8_t>(Mathf::RoundToInt(Mathf::Clamp01(value) * 255.0f));
    }
};

}  // namespace Platform

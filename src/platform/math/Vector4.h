#pragma once

#include "platform/math/Color.h"
#include "platform/math/Vector3.h"

namespace Platform {

struct Vector4 {
    float x = 0.0f;
    float y = 0.0f;
    float z = 0.0f;
    float w = 0.0f;

    constexpr Vector4() = default;
    constexpr Vector4(float x, float y, float z, float w) : x(x), y(y), z(z), w(w) {}
    constexpr Vector4(Vector3 v, float w = 0.0f) : x(v.x), y(v.y), z(v.z), w(w) {}
    constexpr Vector4(Color c) : x(c.r), y(c.g), z(c.b), w(c.a) {}

    friend constexpr bool operator==(const Vector4&, const Vector4&) = default;
};

constexpr Vector4 operator+(Vector4 a, Vector4 b) { return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w}; }
constexpr Vector4 operator*(Vector4 a, float s) { return {a.x * s, a.y * s, a.z * s, a.w * s}; }

}  // namespace Platform

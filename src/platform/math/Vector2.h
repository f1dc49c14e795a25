#pragma once

#include <cmath>

namespace Platform {

struct Vector2 {
    float x = 0.0f;
    float y = 0.0f;

    constexpr Vector2() = default;
    constexpr Vector2(float x, float y) : x(x), y(y) {}

    friend constexpr bool operator==(const Vector2&, const Vector2&) = default;

    constexpr float SqrMagnitude() const { return x * x + y * y; }
    float Magnitude() const { return std::sqrt(SqrMagnitude()); }
    // Returns this vector with a length of 1, or the zero vector if it's too short to have a direction.
    Vector2 Normalized() const;
};

constexpr Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
constexpr Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
constexpr Vector2 operator-(Vector2 a) { return {-a.x, -a.y}; }
constexpr Vector2 operator*(Vector2 a, float s) { return {a.x * s, a.y * s}; }
constexpr Vector2 operator*(float s, Vector2 a) { return a * s; }
constexpr Vector2 operator/(Vector2 a, float s) { return {a.x / s, a.y / s}; }
constexpr Vector2& operator+=(Vector2& a, Vector2 b) { return a = a + b; }
constexpr Vector2& operator-=(Vector2& a, Vector2 b) { return a = a - b; }
constexpr Vector2& operator*=(Vector2& a, float s) { return a = a * s; }

constexpr float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
inline float Distance(Vector2 a, Vector2 b) { return (a - b).Magnitude(); }
constexpr Vector2 LerpUnclamped(Vector2 a, Vector2 b, float t) { return a + (b - a) * t; }

inline Vector2 Vector2::Normalized() const {
    const float length = Magnitude();
    return length > 1e-5f ? *this / length : Vector2{};
}

}  // namespace Platform

#pragma once

#include <cmath>

#include "platform/math/Mathf.h"
#include "platform/math/Vector2.h"

namespace Platform {

struct Vector3 {
    float x = 0.0f;
    float y = 0.0f;
    float z = 0.0f;

    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z) : x(x), y(y), z(z) {}

    static const Vector3 Zero, One, Up, Down, Right, Left, Forward, Back;

    friend constexpr bool operator==(const Vector3&, const Vector3&) = default;

    constexpr float SqrMagnitude() const { return x * x + y * y + z * z; }
    float Magnitude() const { return std::sqrt(SqrMagnitude()); }
    // Returns this vector with a length of 1, or the zero vector if it's too short to have a direction.
    Vector3 Normalized() const;
    bool IsFinite() const { return std::isfinite(x) && std::isfinite(y) && std::isfinite(z); }
};

inline constexpr Vector3 Vector3::Zero{0, 0, 0};
inline constexpr Vector3 Vector3::One{1, 1, 1};
inline constexpr Vector3 Vector3::Up{0, 1, 0};
inline constexpr Vector3 Vector3::Down{0, -1, 0};
inline constexpr Vector3 Vector3::Right{1, 0, 0};
inline constexpr Vector3 Vector3::Left{-1, 0, 0};
inline constexpr Vector3 Vector3::Forward{0, 0, 1};
inline constexpr Vector3 Vector3::Back{0, 0, -1};

constexpr Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
constexpr Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
constexpr Vector3 operator-(Vector3 a) { return {-a.x, -a.y, -a.z}; }
constexpr Vector3 operator*(Vector3 a, float s) { return {a.x * s, a.y * s, a.z * s}; }
constexpr Vector3 operator*(float s, Vector3 a) { return a * s; }
constexpr Vector3 operator/(Vector3 a, float s) { return {a.x / s, a.y / s, a.z / s}; }
constexpr Vector3& operator+=(Vector3& a, Vector3 b) { return a = a + b; }
constexpr Vector3& operator-=(Vector3& a, Vector3 b) { return a = a - b; }
constexpr Vector3& operator*=(Vector3& a, float s) { return a = a * s; }

constexpr float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
// Multiplies the vectors component by component.
constexpr Vector3 Scale(Vector3 a, Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
inline float Distance(Vector3 a, Vector3 b) { return (a - b).Magnitude(); }
inline Vector3 Lerp(Vector3 a, Vector3 b, float t) { return a + (b - a) * Mathf::Clamp01(t); }
constexpr Vector3 LerpUnclamped(Vector3 a, Vector3 b, float t) { return a + (b - a) * t; }
Vector3 MoveTowards(Vector3 current, Vector3 target, float maxDistance);
// Returns the angle between two directions in degrees, from 0 to 180.
float Angle(Vector3 from, Vector3 to);
// Returns the angle in degrees, from -180 to 180. Its sign shows the direction of the rotation around the axis.
float SignedAngle(Vector3 from, Vector3 to, Vector3 axis);

inline Vector3 Vector3::Normalized() const {
    const float length = Magnitude();
    return length > 1e-5f ? *this / length : Vector3{};
}

}  // namespace Platform

#pragma once

#include "platform/math/Vector3.h"

namespace Platform {

// A rotation. Angles are in degrees. Euler angles rotate around z first, then around x, then around y.
struct Quaternion {
    float x = 0.0f;
    float y = 0.0f;
    float z = 0.0f;
    float w = 1.0f;

    static Quaternion AngleAxis(float degrees, Vector3 axis);
    static Quaternion Euler(Vector3 degrees);
    // Returns the rotation that turns Vector3::Forward to the given direction. Vector3::Up stays as close to `up` as
    // possible.
    static Quaternion LookRotation(Vector3 forward, Vector3 up = Vector3::Up);
    static Quaternion FromToRotation(Vector3 from, Vector3 to);
    static Quaternion Slerp(Quaternion a, Quaternion b, float t);

    constexpr Quaternion Inverse() const { return {-x, -y, -z, w}; }
    Quaternion Normalized() const;
    Vector3 ToEuler() const;

    friend constexpr bool operator==(const Quaternion&, const Quaternion&) = default;
};

constexpr Quaternion operator*(Quaternion a, Quaternion b) {
    return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
            a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}
constexpr Vector3 operator*(Quaternion q, Vector3 v) {
    const Vector3 axis{q.x, q.y, q.z};
    const Vector3 t = 2.0f * Cross(axis, v);
    return v + q.w * t + Cross(axis, t);
}

}  // namespace Platform

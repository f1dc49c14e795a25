#include "platform/math/Quaternion.h"

namespace Platform {

Quaternion Quaternion::AngleAxis(float degrees, Vector3 axis) {
    const float half = degrees * Mathf::Deg2Rad * 0.5f;
    const Vector3 v = axis.Normalized() * std::sin(half);
    return {v.x, v.y, v.z, std::cos(half)};
}

Quaternion Quaternion::Euler(Vector3 degrees) {
    return AngleAxis(degrees.y, Vector3::Up) * AngleAxis(degrees.x, Vector3::Right) *
           AngleAxis(degrees.z, Vector3::Forward);
}

Quaternion Quaternion::LookRotation(Vector3 forward, Vector3 up) {
    const Vector3 f = forward.Normalized();
    if (f == Vector3::Zero) return {};
    Vector3 r = Cross(up, f).Normalized();
    if (r == Vector3::Zero) r = Cross(std::abs(f.y) > 0.9f ? Vector3::Forward : Vector3::Up, f).Normalized();
    const Vector3 u = Cross(f, r);

    // Convert the rotation matrix with the columns r, u and f to a quaternion. For precision, calculate the largest
    // component first.
    const float trace = r.x + u.y + f.z;
    if (trace > 0.0f) {
        const float s = std::sqrt(trace + 1.0f) * 2.0f;
        return {(u.z - f.y) / s, (f.x - r.z) / s, (r.y - u.x) / s, 0.25f * s};
    }
    if (r.x > u.y && r.x > f.z) {
        const float s = std::sqrt(1.0f + r.x - u.y - f.z) * 2.0f;
        return {0.25f * s, (u.x + r.y) / s, (f.x + r.z) / s, (u.z - f.y) / s};
    }
    if (u.y > f.z) {
        const float s = std::sqrt(1.0f + u.y - r.x - f.z) * 2.0f;
        return {(u.x + r.y) / s, 0.25f * s, (f.y + u.z) / s, (f.x - r.z) / s};
    }
    const float s = std::sqrt(1.0f + f.z - r.x - u.y) * 2.0f;
    return {(f.x + r.z) / s, (f.y + u.z) / s, 0.25f * s, (r.y - u.x) / s};
}

Quaternion Quaternion::FromToRotation(Vector3 from, Vector3 to) {
    const Vector3 a = from.Normalized();
    const Vector3 b = to.Normalized();
    const float cosine = Dot(a, b);
    if (cosine < -0.999999f) {
        const Vector3 side = Cross(std::abs(a.x) < 0.9f ? Vector3::Right : Vector3::Up, a);
        return AngleAxis(180.0f, side);
    }
    const Vector3 axis = Cross(a, b);
    return Quaternion{axis.x, axis.y, axis.z, 1.0f + cosine}.Normalized();
}

Quaternion Quaternion::Slerp(Quaternion a, Quaternion b, float t) {
    t = Mathf::Clamp01(t);
    float cosine = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
    if (cosine < 0.0f) {
        b = {-b.x, -b.y, -b.z, -b.w};
        cosine = -cosine;
    }
    float wa = 1.0f - t;
    float wb = t;
    if (cosine < 0.9995f) {
        const float angle = std::acos(cosine);
        const float sine = std::sin(angle);
        wa = std::sin(wa * angle) / sine;
        wb = std::sin(wb * angle) / sine;
    }
    return Quaternion{a.x * wa + b.x * wb, a.y * wa + b.y * wb, a.z * wa + b.z * wb, a.w * wa + b.w * wb}.Normalized();
}

Quaternion Quaternion::Normalized() const {
    const float length = std::sqrt(x * x + y * y + z * z + w * w);
    return length > 1e-6f ? Quaternion{x / length, y / length, z / length, w / length} : Quaternion{};
}

Vector3 Quaternion::ToEuler() const {
    const Vector3 f = *this * Vector3::Forward;
    const float pitch = std::asin(Mathf::Clamp(-f.y, -1.0f, 1.0f));
    if (std::abs(f.y) > 0.9999f) {
        const Vector3 r = *this * Vector3::Right;
        return {pitch * Mathf::Rad2Deg, std::atan2(-r.z, r.x) * Mathf::Rad2Deg, 0.0f};
    }
    const float yaw = std::atan2(f.x, f.z);
    const Vector3 r = *this * Vector3::Right;
    const Vector3 u = *this * Vector3::Up;
    return {pitch * Mathf::Rad2Deg, yaw * Mathf::Rad2Deg, std::atan2(r.y, u.y) * Mathf::Rad2Deg};
}

}  // namespace Platform

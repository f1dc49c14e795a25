#include "platform/math/Matrix4x4.h"

#include <cmath>

namespace Platform {

Vector4 operator*(const Matrix4x4& m, Vector4 v) {
    const auto& [a, b, c, d] = m.columns;
    return {a.x * v.x + b.x * v.y + c.x * v.z + d.x * v.w, a.y * v.x + b.y * v.y + c.y * v.z + d.y * v.w,
            a.z * v.x + b.z * v.y + c.z * v.z + d.z * v.w, a.w * v.x + b.w * v.y + c.w * v.z + d.w * v.w};
}

Matrix4x4 operator*(const Matrix4x4& a, const Matrix4x4& b) {
    return {{a * b.columns[0], a * b.columns[1], a * b.columns[2], a * b.columns[3]}};
}

Matrix4x4 Matrix4x4::TRS(Vector3 position, Quaternion rotation, Vector3 scale) {
    const auto [x, y, z, w] = rotation;
    const Vector3 right{1 - 2 * (y * y + z * z), 2 * (x * y + w * z), 2 * (x * z - w * y)};
    const Vector3 up{2 * (x * y - w * z), 1 - 2 * (x * x + z * z), 2 * (y * z + w * x)};
    const Vector3 forward{2 * (x * z + w * y), 2 * (y * z - w * x), 1 - 2 * (x * x + y * y)};
    return {{Vector4(right * scale.x), Vector4(up * scale.y), Vector4(forward * scale.z), Vector4(position, 1)}};
}

Matrix4x4 Matrix4x4::LookAt(Vector3 from, Vector3 to, Vector3 up) {
    return TRS(from, Quaternion::LookRotation(to - from, up), Vector3::One);
}

Matrix4x4 Matrix4x4::Perspective(float fieldOfView, float aspect, float near, float far) {
    const float f = 1.0f / std::tan(fieldOfView * 0.5f * Mathf::Deg2Rad);
    const float depth = far - near;
    return {{Vector4{f / aspect, 0, 0, 0},
             {0, f, 0, 0},
             {0, 0, (far + near) / depth, 1},
             {0, 0, -2 * far * near / depth, 0}}};
}

Matrix4x4 Matrix4x4::Orthographic(float halfWidth, float halfHeight, float near, float far) {
    const float depth = far - near;
    return {{Vector4{1 / halfWidth, 0, 0, 0},
             {0, 1 / halfHeight, 0, 0},
             {0, 0, 2 / depth, 0},
             {0, 0, -(far + near) / depth, 1}}};
}

Vector3 Matrix4x4::MultiplyPoint(Vector3 point) const {
    const Vector4 v = *this * Vector4(point, 1);
    return Vector3{v.x, v.y, v.z} / v.w;
}

Vector3 Matrix4x4::MultiplyPoint3x4(Vector3 point) const {
    const Vector4 v = *this * Vector4(point, 1);
    return {v.x, v.y, v.z};
}

Vector3 Matrix4x4::MultiplyVector(Vector3 vector) const {
    const Vector4 v = *this * Vector4(vector, 0);
    return {v.x, v.y, v.z};
}

// Calculates the inverse from the 2x2 determinants of the upper two rows and of the lower two rows.
Matrix4x4 Matrix4x4::Inverse() const {
    const auto& [a, b, c, d] = columns;
    const float s0 = a.x * b.y - b.x * a.y, s1 = a.x * c.y - c.x * a.y, s2 = a.x * d.y - d.x * a.y;
    const float s3 = b.x * c.y - c.x * b.y, s4 = b.x * d.y - d.x * b.y, s5 = c.x * d.y - d.x * c.y;
    const float c0 = a.z * b.w - b.z * a.w, c1 = a.z * c.w - c.z * a.w, c2 = a.z * d.w - d.z * a.w;
    const float c3 = b.z * c.w - c.z * b.w, c4 = b.z * d.w - d.z * b.w, c5 = c.z * d.w - d.z * c.w;
    const float k = 1.0f / (s0 * c5 - s1 * c4 + s2 * c3 + s3 * c2 - s4 * c1 + s5 * c0);
    return {{Vector4{(b.y * c5 - c.y * c4 + d.y * c3) * k, (-a.y * c5 + c.y * c2 - d.y * c1) * k,
                     (a.y * c4 - b.y * c2 + d.y * c0) * k, (-a.y * c3 + b.y * c1 - c.y * c0) * k},
             {(-b.x * c5 + c.x * c4 - d.x * c3) * k, (a.x * c5 - c.x * c2 + d.x * c1) * k,
              (-a.x * c4 + b.x * c2 - d.x * c0) * k, (a.x * c3 - b.x * c1 + c.x * c0) * k},
             {(b.w * s5 - c.w * s4 + d.w * s3) * k, (-a.w * s5 + c.w * s2 - d.w * s1) * k,
              (a.w * s4 - b.w * s2 + d.w * s0) * k, (-a.w * s3 + b.w * s1 - c.w * s0) * k},
             {(-b.z * s5 + c.z * s4 - d.z * s3) * k, (a.z * s5 - c.z * s2 + d.z * s1) * k,
              (-a.z * s4 + b.z * s2 - d.z * s0) * k, (a.z * s3 - b.z * s1 + c.z * s0) * k}}};
}

}  // namespace Platform

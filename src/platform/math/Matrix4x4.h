#pragma once

#include <array>

#include "platform/math/Quaternion.h"
#include "platform/math/Vector4.h"

namespace Platform {

// A 4x4 transformation matrix in column-major order. Cameras look along their own +z axis.
struct Matrix4x4 {
    std::array<Vector4, 4> columns = {Vector4{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}};

    static Matrix4x4 TRS(Vector3 position, Quaternion rotation, Vector3 scale);
    static Matrix4x4 Translate(Vector3 offset) { return TRS(offset, {}, Vector3::One); }
    static Matrix4x4 Rotate(Quaternion rotation) { return TRS({}, rotation, Vector3::One); }
    static Matrix4x4 Scale(Vector3 scale) { return TRS({}, {}, scale); }
    // Returns the position and rotation of an object that looks from one point to another. This isn't a view matrix.
    static Matrix4x4 LookAt(Vector3 from, Vector3 to, Vector3 up);
    // The next two functions return projection matrices, which map the visible space to a cube from -1 to 1. The field
    // of view is the vertical angle, in degrees.
    static Matrix4x4 Perspective(float fieldOfView, float aspect, float near, float far);
    static Matrix4x4 Orthographic(float halfWidth, float halfHeight, float near, float far);

    // Transforms a point, including the perspective divide.
    Vector3 MultiplyPoint(Vector3 point) const;
    // Transforms a point without the perspective divide. Use it only for matrices without perspective.
    Vector3 MultiplyPoint3x4(Vector3 point) const;
    Vector3 MultiplyVector(Vector3 vector) const;
    Matrix4x4 Inverse() const;

    friend bool operator==(const Matrix4x4&, const Matrix4x4&) = default;
};

Vector4 operator*(const Matrix4x4& m, Vector4 v);
Matrix4x4 operator*(const Matrix4x4& a, const Matrix4x4& b);

}  // namespace Platform

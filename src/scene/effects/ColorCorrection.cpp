#include "scene/effects/ColorCorrection.h"

using Platform::Matrix4x4, Platform::Quaternion, Platform::Vector3;

// Rotates the colours so that z is the lightness, applies the corrections, and rotates the colours back.
Matrix4x4 ColorCorrection::Matrix() const {
    constexpr float MiddleGrey = 0.8660254f;
    const Quaternion greyToZ = Quaternion::FromToRotation(Vector3::One * 0.57735026f, Vector3::Forward);
    return Matrix4x4::Rotate(greyToZ.Inverse()) * Matrix4x4::Scale({1.0f, 1.0f, exposure}) *
           Matrix4x4::Rotate(Quaternion::AngleAxis(hue, Vector3::Forward)) *
           Matrix4x4::Translate({0.0f, 0.0f, brightness + MiddleGrey}) *
           Matrix4x4::Scale({saturation, saturation, contrast}) * Matrix4x4::Translate({0.0f, 0.0f, -MiddleGrey}) *
           Matrix4x4::Rotate(greyToZ);
}

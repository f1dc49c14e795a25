#pragma once

#include "platform/math/Quaternion.h"

namespace Platform {

struct CameraLens {
    float fieldOfView = 44.0f;  // vertical, in degrees
    float nearClip = 0.3f;
    float farClip = 200.0f;
};

// A shot's view of the scene. Corrections are stored separately, because they would otherwise add up from frame to
// frame.
struct CameraState {
    Vector3 position;
    Vector3 positionCorrection;
    Quaternion orientation;
    Quaternion orientationCorrection;
    Vector3 up = Vector3::Up;
    CameraLens lens;
    float aspect = 1.0f;

    Vector3 FinalPosition() const { return position + positionCorrection; }
    Quaternion FinalOrientation() const { return orientation * orientationCorrection; }

    static CameraState Blend(const CameraState& from, const CameraState& to, float share);
};

// Returns what remains of a distance after `delta` seconds, if 99 % of it is covered in `dampSeconds`.
float Damped(float distance, float dampSeconds, float delta);

}  // namespace Platform

#pragma once

#include "platform/math/Quaternion.h"

namespace Platform {

struct CameraLens {
    float fieldOfView = 44.0f;  // vertical, in degrees
    float nearClip = 0.3f;
    float farClip = 200.0f;
};

// A camera shot's view of the scene. Corrections, such as shaking, are stored separately. Otherwise, they would add up
// from frame to frame.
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

// Returns what is left of a distance that shrinks for `delta` seconds. After `dampSeconds`, 1 % of the original
// distance is left.
float Damped(float distance, float dampSeconds, float delta);

}  // namespace Platform

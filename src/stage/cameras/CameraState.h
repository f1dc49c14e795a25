#pragma once

#include "platform/math/Quaternion.h"

namespace Platform {

struct CameraLens {
    float fieldOfView = 44.0f;  // vertical, degrees
    float nearClip = 0.3f;
    float farClip = 200.0f;
};

// How a shot sees the scene. Corrections are kept apart, so that they do not add up from frame to frame.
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

// What is left of a distance to go after some time, when nearly all of it takes the given seconds.
float Damped(float distance, float dampSeconds, float delta);

}  // namespace Platform

#pragma once

#include "stage/cameras/CameraShot.h"

namespace Platform {

// A short shock that shakes nearby cameras.
struct CameraImpulse {
    Vector3 origin;
    Vector3 push;          // how far a camera is displaced at the start
    float reach = 100.0f;  // in metres; cameras that are farther away aren't shaken
    float seconds = 0.3f;
    double start = 0.0;

    // Returns how far the impulse displaces a camera at the position `place` at the time `now`.
    Vector3 At(Vector3 place, double now) const;
};

class CameraImpulseSource final : public Behaviour {
public:
    float amplitudeGain = 1.0f;
    float reach = 100.0f;
    float seconds = 0.3f;

    void GenerateImpulseAt(Vector3 position, Vector3 velocity);
};

// Shakes the CameraShot on the same object when there is a CameraImpulse nearby.
class CameraImpulseListener final : public CameraExtension {
public:
    float gain = 1.0f;
    void OnCameraStage(CameraStage stage, CameraState& state, float delta) override;
};

}  // namespace Platform

#pragma once

#include "stage/cameras/CameraShot.h"

namespace Platform {

// A knock that shots feel for a moment.
struct CameraImpulse {
    Vector3 origin;
    Vector3 push;          // how far it moves a camera at first
    float reach = 100.0f;  // it is not felt beyond
    float seconds = 0.3f;
    double start = 0.0;

    // What a camera at a place feels of it.
    Vector3 At(Vector3 place, double now) const;
};

class CameraImpulseSource final : public Behaviour {
public:
    float amplitudeGain = 1.0f;
    float reach = 100.0f;
    float seconds = 0.3f;

    void GenerateImpulseAt(Vector3 position, Vector3 velocity);
};

// Lets its shot feel impulses.
class CameraImpulseListener final : public CameraExtension {
public:
    float gain = 1.0f;
    void OnCameraStage(CameraStage stage, CameraState& state, float delta) override;
};

}  // namespace Platform

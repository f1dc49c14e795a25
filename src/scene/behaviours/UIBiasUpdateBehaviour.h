#pragma once

#include <cmath>

#include "platform/loop/Engine.h"
#include "platform/math/AnimationCurve.h"
#include "stage/cameras/CameraShot.h"

// Makes the camera swing slowly around the object that it follows, with a pause at each end. Add this to the object
// with the CameraShot.
class UIBiasUpdateBehaviour final : public Platform::Behaviour {
public:
    float maxBias = 6.0f;  // how far the camera swings to either side, in degrees
    float pauseTime = 0.8f;
    // Changes the speed depending on the current angle. The curve's argument is this angle divided by 2 * maxBias.
    Platform::AnimationCurve curve{{{-0.5f, 0.5f}, {0.0f, 2.5f}, {0.5f, 0.5f}}};

    void OnFrame() override {
        const float delta = GetEngine().time.deltaTime;
        if (isPaused) {
            pauseCount += delta;
            if (pauseCount > pauseTime) isPaused = false;
            return;
        }
        float& heading = Object().Get<Platform::CameraShot>()->heading;
        if (std::abs(heading) > maxBias && (heading > 0.0f) == (step > 0.0f)) {
            step = -step;
            isPaused = true;
            pauseCount = 0.0f;
        }
        heading += step * delta * curve.Evaluate(heading / (2.0f * maxBias));
    }

private:
    float step = 0.5f;  // in degrees per second; multiplied by the curve's value
    bool isPaused = false;
    float pauseCount = 0.0f;
};

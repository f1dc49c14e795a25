#pragma once

#include <cmath>

#include "platform/loop/Engine.h"
#include "platform/math/AnimationCurve.h"
#include "stage/cameras/CameraShot.h"

// Makes the camera shot on its object swing slowly around the object that it follows, with a pause at each end.
class UIBiasUpdateBehaviour final : public Platform::Behaviour {
public:
    float maxBias = 6.0f;  // in degrees to either side
    float pauseTime = 0.8f;
    // The factor for the speed. Its argument is the current angle divided by 2 * maxBias.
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
    float step = 0.5f;  // degrees per second, multiplied by the curve's value
    bool isPaused = false;
    float pauseCount = 0.0f;
};

#pragma once

#include <cmath>

#include "platform/loop/Engine.h"
#include "platform/math/AnimationCurve.h"
#include "stage/cameras/CameraShot.h"

// Lets the shot on its object sway slowly round what it follows, with a rest at either end.
class UIBiasUpdateBehaviour final : public Platform::Behaviour {
public:
    float maxBias = 6.0f;  // degrees
    float pauseTime = 0.8f;
    // How fast, by its share of twice the way.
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
    float step = 0.5f;  // degrees a second, before the curve
    bool isPaused = false;
    float pauseCount = 0.0f;
};

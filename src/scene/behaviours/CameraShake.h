#pragma once

#include "platform/scene/SceneObject.h"

// Shakes its object while shakeDuration is greater than 0. Otherwise, keeps the object at its original position.
class CameraShake final : public Platform::Behaviour {
public:
    float shakeDuration = 0.0f;  // remaining time in seconds
    float shakeAmount = 0.7f;
    float decreaseFactor = 1.0f;

    void OnEnabled() override { originalPos = Object().transform.localPosition; }
    void OnFrame() override;

private:
    Platform::Vector3 originalPos;
};

#pragma once

#include "platform/scene/SceneObject.h"

// Shakes its object for as long as it is told to, and keeps it in its place otherwise.
class CameraShake final : public Platform::Behaviour {
public:
    float shakeDuration = 0.0f;  // seconds that are left
    float shakeAmount = 0.7f;
    float decreaseFactor = 1.0f;

    void OnEnabled() override { originalPos = Object().transform.localPosition; }
    void OnFrame() override;

private:
    Platform::Vector3 originalPos;
};

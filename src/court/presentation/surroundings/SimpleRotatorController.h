#pragma once

#include "platform/data/Fields.h"
#include "platform/loop/Engine.h"

namespace Gameplay {

// Rotates its object at a constant speed around one of the object's own axes.
class SimpleRotatorController final : public Platform::Behaviour {
public:
    Platform::Vector3 axis = Platform::Vector3::Up;
    float rotationSpeed = 90.0f;  // in degrees per second

    void Start() {
        if (!std::exchange(running, true)) originalRotation = Object().transform.localRotation;
    }
    // Stops the rotation and restores the object's original orientation.
    void Stop() {
        if (std::exchange(running, false)) Object().transform.localRotation = originalRotation;
    }

    void OnStart() override { Start(); }
    void OnFrame() override {
        if (!running) return;
        Platform::Quaternion& rotation = Object().transform.localRotation;
        const float degrees = rotationSpeed * GetEngine().time.deltaTime;
        rotation = (rotation * Platform::Quaternion::AngleAxis(degrees, axis)).Normalized();
    }

    FIELDS(axis, rotationSpeed)

private:
    bool running = false;
    Platform::Quaternion originalRotation;
};

}  // namespace Gameplay

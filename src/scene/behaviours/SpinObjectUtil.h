#pragma once

#include "platform/loop/Engine.h"

namespace Utils {

// Rotates its object around the object's own vertical axis.
class SpinObjectUtil final : public Platform::Behaviour {
public:
    float Speed = 1.0f;  // degrees per second, counterclockwise as seen from above

    void OnFrame() override {
        Platform::Quaternion& rotation = Object().transform.localRotation;
        const float turn = -Speed * GetEngine().time.deltaTime;
        rotation = (rotation * Platform::Quaternion::AngleAxis(turn, Platform::Vector3::Up)).Normalized();
    }
};

}  // namespace Utils

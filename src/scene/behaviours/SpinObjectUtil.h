#pragma once

#include "platform/loop/Engine.h"

namespace Utils {

// Turns its object about its own upright axis.
class SpinObjectUtil final : public Platform::Behaviour {
public:
    float Speed = 1.0f;  // degrees a second, to the left seen from above

    void OnFrame() override {
        Platform::Quaternion& rotation = Object().transform.localRotation;
        const float turn = -Speed * GetEngine().time.deltaTime;
        rotation = (rotation * Platform::Quaternion::AngleAxis(turn, Platform::Vector3::Up)).Normalized();
    }
};

}  // namespace Utils

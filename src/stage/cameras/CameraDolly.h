#pragma once

#include "stage/cameras/CameraShot.h"

namespace Platform {

// A smooth way through the objects below its own.
class CameraPath final : public Behaviour {
public:
    bool looped = false;

    // At a share of the way, from 0 to 1. Every piece between two points is as long as the others.
    Vector3 At(float share) const;
};

// Lets its shot travel along a path instead of following something.
class CameraDolly final : public CameraExtension, public IAnimated {
public:
    Ref<CameraPath> path;
    float position = 0.0f;  // the share of the way; clips can move it as "position"
    float speed = 0.0f;     // shares a second by which it moves on by itself, up to the end

    void OnCameraStage(CameraStage stage, CameraState& state, float delta) override;
    bool SetAnimated(std::string_view property, float value) override;
};

// Shows a mixture of other shots, as their weights say, in place of what its own shot sees.
class CameraMix final : public CameraExtension {
public:
    struct Part {
        Ref<CameraShot> shot;
        float weight = 0.0f;
    };
    std::vector<Part> parts;

    void OnCameraStage(CameraStage stage, CameraState& state, float delta) override;
};

}  // namespace Platform

#pragma once

#include "stage/cameras/CameraShot.h"

namespace Platform {

// A smooth path for a camera. It leads through the positions of this object's children.
class CameraPath final : public Behaviour {
public:
    bool looped = false;

    // Returns a point on the path. `share` is between 0 (start) and 1 (end). Each segment between two children takes up
    // an equal part of this range, whatever its length.
    Vector3 At(float share) const;
};

// Moves the camera of a camera shot along a path, instead of letting it follow an object.
class CameraDolly final : public CameraExtension, public IAnimated {
public:
    Ref<CameraPath> path;
    float position = 0.0f;  // 0 at the path's start, 1 at its end; clips can animate it
    float speed = 0.0f;     // change of the position per second, until the end is reached

    void OnCameraStage(CameraStage stage, CameraState& state, float delta) override;
    bool SetAnimated(std::string_view property, float value) override;
};

// Shows a weighted mix of other camera shots instead of the shot's own view.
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

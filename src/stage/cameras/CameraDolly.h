#pragma once

#include "stage/cameras/CameraShot.h"

namespace Platform {

// A smooth path through the positions of its child objects.
class CameraPath final : public Behaviour {
public:
    bool looped = false;

    // Returns the point at a share of the path, from 0 to 1. All segments between two points take the same share,
    // whatever their length.
    Vector3 At(float share) const;
};

// Moves its shot along a path, instead of letting it follow an object.
class CameraDolly final : public CameraExtension, public IAnimated {
public:
    Ref<CameraPath> path;
    float position = 0.0f;  // share of the path, from 0 to 1; clips can animate it as "position"
    float speed = 0.0f;     // share of the path per second; stops at the end

    void OnCameraStage(CameraStage stage, CameraState& state, float delta) override;
    bool SetAnimated(std::string_view property, float value) override;
};

// Replaces its shot's view with a weighted mix of other shots.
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

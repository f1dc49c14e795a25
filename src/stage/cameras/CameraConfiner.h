#pragma once

#include "stage/cameras/CameraShot.h"
#include "stage/physics/Collider.h"

namespace Platform {

// Keeps the camera of a camera shot inside a box.
class CameraConfiner final : public CameraExtension {
public:
    Ref<BoxCollider> volume;

    bool IsValid() const { return static_cast<bool>(volume); }
    void OnCameraStage(CameraStage stage, CameraState& state, float delta) override;
};

}  // namespace Platform

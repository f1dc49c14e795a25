#pragma once

#include "platform/data/Fields.h"
#include "stage/cameras/CameraShot.h"

namespace Gameplay {

// Keeps the camera shot's target at a fixed place in the camera's image. `screen` is this place, as a fraction of the
// image's size, measured from the upper left corner.
class ScreenComposer final : public Platform::CameraExtension {
public:
    Platform::Vector2 screen{0.5f, 0.5f};

    void OnCameraStage(Platform::CameraStage stage, Platform::CameraState& state, float delta) override;

    FIELDS(screen)
};

}  // namespace Gameplay

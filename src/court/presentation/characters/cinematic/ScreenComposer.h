#pragma once

#include "platform/data/Fields.h"
#include "stage/cameras/CameraShot.h"

namespace Gameplay {

// Keeps what its shot looks at in one place of the picture: shares of it, from the upper left corner.
class ScreenComposer final : public Platform::CameraExtension {
public:
    Platform::Vector2 screen{0.5f, 0.5f};

    void OnCameraStage(Platform::CameraStage stage, Platform::CameraState& state, float delta) override;

    FIELDS(screen)
};

}  // namespace Gameplay

#pragma once

#include "platform/data/Fields.h"
#include "stage/cameras/CameraShot.h"

namespace Gameplay {

// Keeps the shot's target at a fixed place in the picture. This place is given in shares of the picture, from its upper
// left corner.
class ScreenComposer final : public Platform::CameraExtension {
public:
    Platform::Vector2 screen{0.5f, 0.5f};

    void OnCameraStage(Platform::CameraStage stage, Platform::CameraState& state, float delta) override;

    FIELDS(screen)
};

}  // namespace Gameplay

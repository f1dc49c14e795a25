#pragma once

#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Keeps its object parallel to the screen of the camera LookTransform, so that the object always faces this camera. On
// start, LookTransform is set to the scene's main camera, if there is one.
class BillboardController final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::SceneObject> LookTransform;

    void OnStart() override;
    void OnFrame() override;
};

}  // namespace Gameplay

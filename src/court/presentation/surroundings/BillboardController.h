#pragma once

#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Keeps its object parallel to the screen, so that it always faces the camera. On start, this behaviour chooses the
// scene's main camera, if there is one.
class BillboardController final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::SceneObject> LookTransform;

    void OnStart() override;
    void OnFrame() override;
};

}  // namespace Gameplay

#pragma once

#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Looks the way that a camera looks: the scene's main one, unless told otherwise.
class BillboardController final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::SceneObject> LookTransform;

    void OnStart() override;
    void OnFrame() override;
};

}  // namespace Gameplay

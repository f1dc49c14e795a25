#pragma once

#include <functional>

#include "platform/loop/Engine.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// How a developer sees matches through the other rig. A program has one, ServiceOf<AlternateCameraSwitch>(engine);
// without a control that rig sleeps.
struct AlternateCameraSwitch {
    explicit AlternateCameraSwitch(Platform::Engine&) {}

    Platform::Ref<Platform::SceneObject> control;  // shown with the next match; runs what stands below
    std::function<void()> swapCameras = [] {};
};

}  // namespace Gameplay

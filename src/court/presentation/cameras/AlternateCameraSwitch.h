#pragma once

#include <functional>

#include "platform/loop/Engine.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Lets a developer watch matches through the alternate camera rig. Get the program's only instance with
// ServiceOf<AlternateCameraSwitch>(engine). The rig stays inactive unless `control` is set.
struct AlternateCameraSwitch {
    explicit AlternateCameraSwitch(Platform::Engine&) {}

    Platform::Ref<Platform::SceneObject> control;  // an object that calls swapCameras; the next match activates it
    std::function<void()> swapCameras = [] {};
};

}  // namespace Gameplay

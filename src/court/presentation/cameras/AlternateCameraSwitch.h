#pragma once

#include <functional>

#include "platform/loop/Engine.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Lets a developer watch matches through an alternate camera rig, which is inactive unless `control` is set. Get the
// shared instance with ServiceOf<AlternateCameraSwitch>(engine).
struct AlternateCameraSwitch {
    explicit AlternateCameraSwitch(Platform::Engine&) {}

    Platform::Ref<Platform::SceneObject> control;  // an object that calls swapCameras; the next match activates it
    std::function<void()> swapCameras = [] {};
};

}  // namespace Gameplay

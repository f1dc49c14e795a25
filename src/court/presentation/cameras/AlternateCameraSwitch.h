#pragma once

#include <functional>

#include "platform/loop/Engine.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Lets a developer watch matches through the alternate camera rig. A program has one switch,
// ServiceOf<AlternateCameraSwitch>(engine). Without a control, the alternate rig stays inactive.
struct AlternateCameraSwitch {
    explicit AlternateCameraSwitch(Platform::Engine&) {}

    Platform::Ref<Platform::SceneObject> control;  // activated by the next match; calls swapCameras
    std::function<void()> swapCameras = [] {};
};

}  // namespace Gameplay

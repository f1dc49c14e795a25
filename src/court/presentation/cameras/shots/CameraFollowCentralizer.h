#pragma once

#include "stage/cameras/CameraShot.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// Swings a shot round what it looks at until it stands behind what it follows.
class CameraFollowCentralizer final : public Platform::CameraExtension {
public:
    void SetLookAt(Platform::SceneObject& focus) { lookAtFocus = &focus; }

    void OnCameraStage(Platform::CameraStage stage, Platform::CameraState& state, float delta) override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("follow", self.follow, Platform::MayBeMissing);
    }

private:
    Platform::Ref<Platform::SceneObject> follow;  // without one it does nothing
    Platform::Ref<Platform::SceneObject> lookAtFocus;
};

}  // namespace Gameplay

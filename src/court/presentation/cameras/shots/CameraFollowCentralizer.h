#pragma once

#include "stage/cameras/CameraShot.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// Keeps three things in one line: the object that was passed to SetLookAt(), the `follow` object in the middle, and the
// camera. To do so, moves the camera around the first object.
class CameraFollowCentralizer final : public Platform::CameraExtension {
public:
    void SetLookAt(Platform::SceneObject& focus) { lookAtFocus = &focus; }

    void OnCameraStage(Platform::CameraStage stage, Platform::CameraState& state, float delta) override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("follow", self.follow, Platform::MayBeMissing);
    }

private:
    Platform::Ref<Platform::SceneObject> follow;  // if null, this behaviour changes nothing
    Platform::Ref<Platform::SceneObject> lookAtFocus;
};

}  // namespace Gameplay

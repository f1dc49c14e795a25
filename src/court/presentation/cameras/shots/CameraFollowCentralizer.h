#pragma once

#include "stage/cameras/CameraShot.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// Keeps the `follow` object on the line between the camera and the object that was passed to SetLookAt(), as seen from
// above. To do so, moves the camera in a circle around the SetLookAt() object.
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

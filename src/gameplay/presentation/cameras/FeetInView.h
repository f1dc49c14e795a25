#pragma once

#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Beside a match's camera: takes it back while its player would stand on the lower edge of the picture.
class FeetInView final : public Platform::Behaviour {
public:
    void SetPlayer(Platform::SceneObject& newPlayer) { player = &newPlayer; }

    void OnLateFrame() override;
    int Order() const override { return 970; }  // after whoever moves the camera

    FIELDS(room)

private:
    Platform::Ref<Platform::SceneObject> player;
    float room = 0.0f;  // below his feet, as a share of the picture's height
};

}  // namespace Gameplay

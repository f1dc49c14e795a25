#pragma once

#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Beside a match's camera: takes it back, or aside, while its player would stand at an edge of the picture.
class PlayerInView final : public Platform::Behaviour {
public:
    void SetPlayer(Platform::SceneObject& newPlayer) { player = &newPlayer; }

    void OnLateFrame() override;
    int Order() const override { return 970; }  // after whoever moves the camera

    FIELDS(below, beside)

private:
    Platform::Ref<Platform::SceneObject> player;
    float below = 0.0f, beside = 0.0f;  // the room that his feet have, as shares of the picture
};

}  // namespace Gameplay

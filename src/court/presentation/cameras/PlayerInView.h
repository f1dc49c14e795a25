#pragma once

#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Moves the camera on the same object back or sideways when the local player would otherwise be too close to the edge
// of the picture.
class PlayerInView final : public Platform::Behaviour {
public:
    void SetPlayer(Platform::SceneObject& newPlayer) { player = &newPlayer; }

    void OnLateFrame() override;
    int Order() const override { return 970; }  // runs after everything else that moves the camera

    FIELDS(below, beside)

private:
    Platform::Ref<Platform::SceneObject> player;
    // How far the player's feet must stay away from the bottom and side edges of the picture, as a fraction of its
    // size.
    float below = 0.0f, beside = 0.0f;
};

}  // namespace Gameplay

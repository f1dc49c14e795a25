#pragma once

#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Moves the camera on the same object back or sideways when the local player would otherwise be too close to the edge
// of the screen.
class PlayerInView final : public Platform::Behaviour {
public:
    void SetPlayer(Platform::SceneObject& newPlayer) { player = &newPlayer; }

    void OnLateFrame() override;
    int Order() const override { return 970; }  // runs after everything else that moves the camera

    FIELDS(below, beside)

private:
    Platform::Ref<Platform::SceneObject> player;
    // The smallest distances between the player's feet and the bottom and side edges of the screen, as fractions of the
    // screen's size.
    float below = 0.0f, beside = 0.0f;
};

}  // namespace Gameplay

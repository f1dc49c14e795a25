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
    int Order() const override { return 970; }  // after everything else that moves the camera

    FIELDS(below, beside)

private:
    Platform::Ref<Platform::SceneObject> player;
    // The least distance of the player's feet from the lower and the side edges, as shares of the picture.
    float below = 0.0f, beside = 0.0f;
};

}  // namespace Gameplay

#pragma once

#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Moves a camera a fifth of the way towards the player who has won the point, and back again. Add this behaviour to the
// camera's object.
class WinnerCloseUp final : public Platform::Behaviour {
public:
    // Moves the camera towards the player who has won the point. Pass null to move it back.
    void Show(Platform::SceneObject* newWinner);

    void OnLateFrame() override;
    int Order() const override { return 960; }  // runs after the camera shots have placed the camera

private:
    Platform::Ref<Platform::SceneObject> winner;
    float share = 0.0f;  // how much of the movement is done, from 0 to 1
    bool isShown = false;
};

}  // namespace Gameplay

#pragma once

#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Beside a match's camera: comes a fifth nearer to whoever has just won the point, and goes back again.
class WinnerCloseUp final : public Platform::Behaviour {
public:
    // Nobody, once all have seen him.
    void Show(Platform::SceneObject* newWinner);

    void OnLateFrame() override;
    int Order() const override { return 960; }  // after the shots have placed the camera

private:
    Platform::Ref<Platform::SceneObject> winner;
    float share = 0.0f;  // of the way to him
    bool isShown = false;
};

}  // namespace Gameplay

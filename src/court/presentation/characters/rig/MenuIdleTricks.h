#pragma once

#include "court/presentation/characters/rig/CharacterCustomizationController.h"

namespace Gameplay {

// Makes a character in a menu bounce a ball on the racket, and turn the racket in the hand. Curves in the animation
// clips control both movements.
class MenuIdleTricks final : public Platform::Behaviour {
public:
    void SetRig(CharacterCustomizationController& value) { rig = &value; }

    void OnLateFrame() override;
    int Order() const override { return -900; }  // runs after the animator has set the pose

private:
    void MoveBall();
    void TurnRacket();

    Platform::Ref<CharacterCustomizationController> rig;
    Platform::Ref<Platform::SceneObject> ball;
    float turn = 0.0f;  // the racket's rotation, in degrees
};

}  // namespace Gameplay

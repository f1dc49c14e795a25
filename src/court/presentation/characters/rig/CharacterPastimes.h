#pragma once

#include "court/presentation/characters/rig/CharacterCustomizationController.h"

namespace Gameplay {

// Bounces a ball on the racket of a character in a menu, and turns the racket in the hand. Both follow curves in the
// animation clips.
class CharacterPastimes final : public Platform::Behaviour {
public:
    void SetRig(CharacterCustomizationController& value) { rig = &value; }

    void OnLateFrame() override;
    int Order() const override { return -900; }  // after the animator has posed the figure

private:
    void MoveBall();
    void TurnRacket();

    Platform::Ref<CharacterCustomizationController> rig;
    Platform::Ref<Platform::SceneObject> ball;
    float turn = 0.0f;  // of the racket, in degrees
};

}  // namespace Gameplay

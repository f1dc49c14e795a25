#pragma once

#include "court/presentation/characters/rig/CharacterCustomizationController.h"

namespace Gameplay {

// The ball that a character in a menu bounces on his racket, and the racket that turns in his hand, as the clips'
// curves say.
class CharacterPastimes final : public Platform::Behaviour {
public:
    void SetRig(CharacterCustomizationController& value) { rig = &value; }

    void OnLateFrame() override;
    int Order() const override { return -900; }  // once the figure is posed

private:
    void MoveBall();
    void TurnRacket();

    Platform::Ref<CharacterCustomizationController> rig;
    Platform::Ref<Platform::SceneObject> ball;
    float turn = 0.0f;  // of the racket, in degrees
};

}  // namespace Gameplay

#pragma once

#include "court/presentation/characters/rig/CharacterCustomizationController.h"
#include "stage/rendering/Camera.h"

namespace Marrowvale {

// Positions a character in the shop, and the camera that shows the character. The camera looks at the character's head,
// from a distance that depends on the character.
class UIShopCharacterBuilder final : public Platform::Behaviour {
public:
    using Character = Gameplay::CharacterCustomizationController;

    Platform::Ref<Platform::SceneObject> rootCharacterTransform;
    Platform::Ref<Platform::Camera> camera;  // no other camera shows the character

    // Shows this character. Destroys the previous one.
    void Setup(Character& newCharacter);
    void OnLateFrame() override;
    int Order() const override { return 900; }

private:
    Platform::Ref<Character> character;
    Platform::Vector3 initialCameraPos;
    Platform::Rect initialCameraViewRect;
};

}  // namespace Marrowvale
